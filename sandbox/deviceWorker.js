/*
 * Service worker of the stand-in device. Serves files that were downloaded to the device, and keeps a copy of
 * the application's files for use without a network.
 */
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

/**
 * Looks a file up by its address without the query. A file that wasn't downloaded gives 404 and is
 * not sought on the network.
 */
async function deviceFile({ url, headers }) {
  const device = await caches.open('stand-in shell');
  const file = await device.match(url, { ignoreSearch: true });
  if (!file) return new Response('', { status: 404 });
  const bytes = await file.blob();
  const { pathname } = new URL(url);
  const type = TYPES[pathname.split('.').pop().toLowerCase()] ?? 'application/octet-stream';
  /* Video players request parts of a file when people jump to another position. */
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(headers.get('range') ?? '') ?? [];
  if (from === undefined) return new Response(bytes, { headers: { 'content-type': type } });
  // For `bytes=100-` and a file of 500 bytes, start is 100 and end 499. An end beyond the file is
  // cut to its last byte. `slice` excludes its end, hence the 1.
  const start = Number(from);
  const end = Math.min(to ? Number(to) : bytes.size - 1, bytes.size - 1);
  return new Response(bytes.slice(start, end + 1), {
    status: 206,
    headers: { 'content-type': type, 'content-range': `bytes ${start}-${end}/${bytes.size}` },
  });
}

async function applicationFile(request) {
  const kept = await caches.open('stand-in shell: application');
  try {
    const response = await fetch(request);
    // Keeps only complete answers, so an error page never replaces a good copy. The clone is
    // needed because a body can be read only once.
    if (response.status === 200) await kept.put(request.url, response.clone());
    return response;
  } catch (error) {
    // Reached when the network fails, not when the server answers with an error. Without a copy,
    // the page gets the original failure.
    const file = await kept.match(request.url);
    if (file) return file;
    throw error;
  }
}

/**
 * Paths that are left to the network and never kept. The lookahead makes an exception:
 * `/_sandbox/shell` is kept like the application, `/_sandbox/mails` is not.
 */
const SERVICES = /^\/(api|ws|sls|app|ip|files|_sandbox\/(?!shell))/;

// Together with `claim` below, a new worker takes over at once, also in pages that are open
// already.
self.addEventListener('install', () => self.skipWaiting());
self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()));
self.addEventListener('fetch', (event) => {
  const { request } = event;
  const { origin, pathname } = new URL(request.url);
  // Returning without `respondWith` leaves the request to the browser.
  if (origin !== self.location.origin || request.method !== 'GET') return;
  if (pathname.startsWith('/device/')) event.respondWith(deviceFile(request));
  else if (!SERVICES.test(pathname)) event.respondWith(applicationFile(request));
});
