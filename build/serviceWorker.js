/*
 * Opens the application without a network: what the browser has fetched of it once is kept. Hashed files never
 * change and come from the cache. All others come from the network while there is one: the pages and their
 * configuration, pictures, the style sheets of themes and companies and their logos.
 * The build puts the names of its files in place of the list below.
 */
const BUILT_FILES = new Set(self.__BUILT_FILES__);
const CACHE = 'orvane-application';

const scopePath = new URL(self.registration.scope).pathname;
const nameOf = (url) => new URL(url).pathname.slice(scopePath.length);
const isPage = (name) =>
  name === '' || name === 'config.json' || (name.endsWith('.html') && BUILT_FILES.has(name));
const isPicture = (name) => /^(icons\/.+|[^/]+\.(svg|png|ico))$/.test(name);
/** A company's own pictures lie in a folder of that name. */
const isLook = ({ destination, url }) =>
  destination === 'style' || (destination === 'image' && url.includes('/custom/'));
const isOurs = (name) => isPage(name) || isPicture(name) || BUILT_FILES.has(name);

/* A query only asks for the newest version, so one copy is enough. */
const keyOf = (request) => new Request(request).url.split('?')[0];

async function keep(request, options) {
  const response = await fetch(request, options);
  // Other sites do not tell how they answered.
  if (response.ok || response.type === 'opaque') {
    const cache = await caches.open(CACHE);
    await cache.put(keyOf(request), response.clone());
  }
  return response;
}

const kept = (request) => caches.match(keyOf(request));

const fromCacheFirst = async (request) => (await kept(request)) ?? keep(request);

/** How long the network may take when there is a copy. */
const PATIENCE_MS = 5000;

async function fromNetworkFirst(request, options) {
  const answer = keep(request, options);
  const late = new Promise((resolve) => setTimeout(resolve, PATIENCE_MS)).then(() => kept(request));
  try {
    return (await Promise.race([answer, late])) ?? (await answer);
  } catch (error) {
    const old = await kept(request);
    if (old) return old;
    throw error;
  }
}

self.addEventListener('install', () => self.skipWaiting());

self.addEventListener('activate', (event) => {
  const forgetOldFiles = async () => {
    const cache = await caches.open(CACHE);
    for (const { url } of await cache.keys()) {
      // How a company looks is no file of a release.
      if (url.startsWith(self.registration.scope) && !isOurs(nameOf(url))) await cache.delete(url);
    }
    await self.clients.claim();
  };
  event.waitUntil(forgetOldFiles());
});

self.addEventListener('fetch', (event) => {
  const { request } = event;
  if (request.method !== 'GET') return;
  const name = request.url.startsWith(self.registration.scope) ? nameOf(request.url) : undefined;
  const isFile = name !== undefined && isOurs(name);
  // Browsers would take a page of the last release from their own cache.
  if (isFile && isPage(name)) event.respondWith(fromNetworkFirst(request, { cache: 'no-cache' }));
  else if (isFile && !isPicture(name)) event.respondWith(fromCacheFirst(request));
  else if (isFile || isLook(request)) event.respondWith(fromNetworkFirst(request));
});

/* The page tells what it had fetched before this worker was there. */
self.addEventListener('message', (event) => {
  const wanted = event.data.filter((url) => url.startsWith(self.registration.scope) && isOurs(nameOf(url)));
  event.waitUntil(Promise.allSettled(wanted.map(fromCacheFirst)));
});
