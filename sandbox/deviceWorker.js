/* Serves the files of the stand-in device, to the page in the shell and to those that lie on the device themselves. */
const TYPES = {
  css: 'text/css',
  html: 'text/html; charset=utf-8',
  js: 'text/javascript',
  mp3: 'audio/mpeg',
  mp4: 'video/mp4',
  pdf: 'application/pdf',
  png: 'image/png',
  svg: 'image/svg+xml',
  wav: 'audio/wav',
  webm: 'video/webm',
  xml: 'application/xml',
};

async function deviceFile({ url, headers }) {
  const device = await caches.open('stand-in shell');
  const file = await device.match(url, { ignoreSearch: true });
  if (!file) return new Response('', { status: 404 });
  const bytes = await file.blob();
  const { pathname } = new URL(url);
  const type = TYPES[pathname.split('.').pop().toLowerCase()] ?? 'application/octet-stream';
  /* Players jump within a film by asking for a part of its file. */
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(headers.get('range') ?? '') ?? [];
  if (from === undefined) return new Response(bytes, { headers: { 'content-type': type } });
  const start = Number(from);
  const end = Math.min(to ? Number(to) : bytes.size - 1, bytes.size - 1);
  return new Response(bytes.slice(start, end + 1), {
    status: 206,
    headers: { 'content-type': type, 'content-range': `bytes ${start}-${end}/${bytes.size}` },
  });
}

self.addEventListener('install', () => self.skipWaiting());
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()));
self.addEventListener('fetch', (event) => {
  const { origin, pathname } = new URL(event.request.url);
  if (origin === self.location.origin && pathname.startsWith('/device/'))
    event.respondWith(deviceFile(event.request));
});
