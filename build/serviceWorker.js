/*
 * Opens the application without a network. Files with a hash in their name never change and come from the
 * cache. Pages, pictures and company styles come from the network if possible.
 * The build replaces `__BUILT_FILES__` with the names of its files.
 */
const BUILT_FILES = new Set(self.__BUILT_FILES__);
const CACHE = 'orvane-application';

const scopePath = new URL(self.registration.scope).pathname;
const nameOf = (url) => new URL(url).pathname.slice(scopePath.length);
const isPage = (name) =>
  name === '' || name === 'config.json' || (name.endsWith('.html') && BUILT_FILES.has(name));
const isPicture = (name) => /^(icons\/.+|[^/]+\.(svg|png|ico))$/.test(name);
/** Style sheets and pictures that a company has uploaded are in its `custom` folder. */
const isLook = ({ destination, url }) =>
  destination === 'style' || (destination === 'image' && url.includes('/custom/'));
const isOurs = (name) => isPage(name) || isPicture(name) || BUILT_FILES.has(name);

/* Queries only avoid outdated copies, so store a single copy for each path. */
const keyOf = (request) => new Request(request).url.split('?')[0];

async function keep(request, options) {
  const response = await fetch(request, options);
  // Answers of other sites are opaque: their status can't be read.
  if (response.ok || response.type === 'opaque') {
    const cache = await caches.open(CACHE);
    await cache.put(keyOf(request), response.clone());
  }
  return response;
}

const kept = (request) => caches.match(keyOf(request));

const fromCacheFirst = async (request) => (await kept(request)) ?? keep(request);

/** Time after which a stored copy replaces a slow answer. */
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
      // Keep company styles and pictures, which don't belong to a release.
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
  // `no-cache` keeps the browser from answering with a page of the last release.
  if (isFile && isPage(name)) event.respondWith(fromNetworkFirst(request, { cache: 'no-cache' }));
  else if (isFile && !isPicture(name)) event.respondWith(fromCacheFirst(request));
  else if (isFile || isLook(request)) event.respondWith(fromNetworkFirst(request));
});

/* The page sends the files that it loaded before this worker started. */
self.addEventListener('message', (event) => {
  const wanted = event.data.filter((url) => url.startsWith(self.registration.scope) && isOurs(nameOf(url)));
  event.waitUntil(Promise.allSettled(wanted.map(fromCacheFirst)));
});
