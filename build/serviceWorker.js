/*
 * Keeps a copy of the application, so that it opens without a network. Files with a hash in their name never
 * change and come from the copy. Pages, pictures and company styles come from the network if possible. A new
 * release replaces the copy only after its page has opened and all its files are stored.
 * The build replaces `__HASHED_FILES__` with the names of its hashed files.
 */
const OWN_FILES = new Set(self.__HASHED_FILES__);
const CACHE = 'orvane-application';
const { scope } = self.registration;

const nameOf = (url) => (url.startsWith(scope) ? url.slice(scope.length).split(/[?#]/)[0] : undefined);
const isPage = (name) => /^$|\.html$/.test(name);
const isHashed = (name) => /^assets\//.test(name);
const isPicture = (name) => /^(icons\/.+|[^/]+\.(svg|png|ico))$/.test(name);
/** Style sheets and pictures that a company has uploaded are in its `custom` folder. */
const isLook = ({ destination, url }) =>
  destination === 'style' || (destination === 'image' && url.includes('/custom/'));

/*
 * Returns the address under which a file is stored. Leaves out queries, which only keep browsers from showing
 * outdated files, and treats `/index.html` as `/`. Otherwise, a file would be stored several times.
 */
const keyOf = (request) => new Request(request).url.split(/[?#]/)[0].replace(/\/index\.html$/, '/');

/**
 * Fetches and stores a file. Web pages are not stored here, because some servers send a page in place of a
 * missing file.
 */
async function load(request, options) {
  const response = await fetch(request, options);
  const key = keyOf(request);
  const isFile = response.ok && !/html/.test(response.headers.get('content-type'));
  if (!isFile && isHashed(nameOf(key))) {
    // The browser may have kept this response since a release was copied to the server.
    if (options?.cache !== 'reload') return load(request, { cache: 'reload' });
    throw new Error(`The server has no ${key}`);
  }
  // Store responses of other sites even if they may be errors, because browsers hide the status of these
  // responses.
  if (isFile || response.type === 'opaque') {
    const cache = await caches.open(CACHE);
    await cache.put(key, response.clone());
  }
  return response;
}

const kept = (request) => caches.match(keyOf(request));

const fromCacheFirst = async (request) => (await kept(request)) ?? load(request);

/** Milliseconds to wait for the network before a stored copy is used. */
const PATIENCE_MS = 5000;

async function fromNetworkFirst(request, options) {
  const answer = load(request, options);
  const late = new Promise((resolve) => setTimeout(resolve, PATIENCE_MS)).then(() => kept(request));
  try {
    return (await Promise.race([answer, late])) ?? (await answer);
  } catch (error) {
    const old = await kept(request);
    if (old) return old;
    throw error;
  }
}

/**
 * Stores the release whose page has just opened, and deletes older ones. Does nothing if the page belongs to
 * another release than this worker.
 * A new worker stores its release while it still waits for the old worker to end. Don't end this wait with
 * `skipWaiting`, because pages that open at that moment could hang.
 */
async function keepRelease([start, ...files]) {
  if (!OWN_FILES.has(nameOf(start))) return;
  const response = await fetch(scope, { cache: 'no-cache' });
  const page = await response.text();
  if (!response.ok || !page.includes(nameOf(start))) return;
  const needed = page.match(/assets\/[\w.-]+/g).map((name) => scope + name);
  const isKept = (name) => isHashed(name) || isPicture(name) || name === 'config.json';
  const wanted = new Set([...needed, ...files.filter((url) => isKept(nameOf(url)))]);
  await Promise.all([...wanted].map(fromCacheFirst));
  const cache = await caches.open(CACHE);
  await cache.put(scope, new Response(page, response));
  for (const { url } of await cache.keys()) {
    const name = nameOf(url);
    if (name && (isHashed(name) || isPage(name)) && !OWN_FILES.has(name)) await cache.delete(url);
  }
}

self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()));
self.addEventListener('message', (event) => event.waitUntil(keepRelease(event.data)));

self.addEventListener('fetch', (event) => {
  const { request } = event;
  if (request.method !== 'GET') return;
  const name = nameOf(request.url);
  if (isHashed(name)) event.respondWith(fromCacheFirst(request));
  // `no-cache` keeps the browser's own cache from returning a page of the last release.
  else if (isPage(name) || name === 'config.json')
    event.respondWith(fromNetworkFirst(request, { cache: 'no-cache' }));
  else if (isPicture(name) || isLook(request)) event.respondWith(fromNetworkFirst(request));
});
