/*
 * Keeps a copy of the application, so that it opens without a network. Files with a hash in their name never
 * change and come from the copy. Pages, pictures and company styles come from the network if possible.
 *
 * A new release replaces the page in the copy once the new versions of all files in the copy are stored. The
 * last release's files stay until a page of the new release has opened.
 *
 * The build replaces `__IMPORTS__` with its hashed files. Each has the numbers of the files that it imports,
 * counted from 0 in the same list.
 */
const IMPORTS = self.__IMPORTS__;
const OWN_FILES = Object.keys(IMPORTS);
const isOwn = (name) => OWN_FILES.includes(name);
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

const sizeOf = async (response) => (await response.blob()).size;

/**
 * Stores a file. Deletes it again if the device had no space for it, because Firefox then stores an empty
 * file and reports no error.
 */
async function keep(key, response) {
  const cache = await caches.open(CACHE);
  const original = response.clone();
  await cache.put(key, response);
  const storedSize = await sizeOf(await cache.match(key)).catch(() => undefined);
  if (storedSize !== (await sizeOf(original))) await cache.delete(key);
}

/** Whether a response is a `config.json` that can't be read, such as one with a comma too many. */
async function isBroken(response) {
  if (!response.ok || nameOf(response.url) !== 'config.json') return false;
  const reading = response.clone().json();
  return reading.then(() => false).catch(() => true);
}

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
  // responses. A device that can't store a file can still show it.
  if (await isBroken(response)) console.error('The new config.json is broken. Devices keep the old one.');
  else if (isFile || response.type === 'opaque') await keep(key, response.clone()).catch(console.warn);
  return response;
}

/**
 * Returns a stored file; undefined also if the browser's storage is out of order or has stored an empty file
 * for want of space. A page that opened with an empty file would stay blank.
 */
async function kept(request) {
  const key = keyOf(request);
  const copy = await caches.match(key).catch(() => undefined);
  const isEmpty = copy && isHashed(nameOf(key)) && !(await sizeOf(copy.clone()));
  return isEmpty ? undefined : copy;
}

const fromCacheFirst = async (request) => (await kept(request)) ?? load(request);

/** Milliseconds to wait for the network before a stored copy is used. */
const PATIENCE_MS = 5000;

async function fromNetworkFirst(request, options) {
  const response = load(request, options);
  const late = new Promise((resolve) => setTimeout(resolve, PATIENCE_MS)).then(() => kept(request));
  try {
    return (await Promise.race([response, late])) ?? (await response);
  } catch (error) {
    const old = await kept(request);
    if (old) return old;
    throw error;
  }
}

/**
 * Returns a page or the configuration. The copy also replaces a broken configuration, and the errors of a
 * server that is out of order or has lost the file.
 */
async function fromServerOrCopy(request) {
  // `no-cache` keeps the browser's own cache from returning a page of the last release.
  const response = await fromNetworkFirst(request, { cache: 'no-cache' });
  const isOut = response.status === 404 || response.status >= 500 || (await isBroken(response));
  return (isOut && (await kept(request))) || response;
}

/** Returns a file's name without the hash, which is the same in all releases. */
const lastingName = (name) => name.replace(/-[\w-]{8}(?=\.\w+$)/, '');

/** Returns this release's versions of the files `names` of any release, and all files that they import. */
function newVersions(names) {
  const lasting = new Set(names.map(lastingName));
  const files = new Set(OWN_FILES.filter((name) => lasting.has(lastingName(name))));
  // The loop also visits the files that it adds.
  for (const name of files) for (const number of IMPORTS[name]) files.add(OWN_FILES[number]);
  return [...files];
}

/**
 * Stores this release with its page `response`. Deletes other releases' files only if `isOpen`, that is, if a
 * page of this release has opened.
 */
async function store(response, loaded, isOpen) {
  const cache = await caches.open(CACHE);
  const namesInCopy = async () => (await cache.keys()).map(({ url }) => nameOf(url)).filter(Boolean);
  const before = await namesInCopy();
  const hashed = newVersions([...before, ...loaded].filter(isHashed));
  const others = loaded.filter((name) => isPicture(name) || name === 'config.json');
  // Loads one file after the other, because the open page needs the network, too.
  for (const name of [...others, ...hashed]) {
    if (before.includes(name)) continue;
    await load(scope + name);
    // A device without free space keeps the old copy.
    if (isHashed(name) && !(await kept(scope + name))) return;
  }
  await keep(scope, response);

  if (!isOpen) return;
  for (const name of await namesInCopy())
    if ((isHashed(name) || isPage(name)) && !isOwn(name)) await cache.delete(scope + name);
}

/**
 * Stores this worker's release, if the server has it. A page of any release sends the addresses of its script
 * (`start`) and of the files that it has loaded.
 * A new worker stores its release while it still waits for the old worker to end. Don't end this wait with
 * `skipWaiting`, because pages that open at that moment could hang.
 */
async function keepRelease([start, ...files]) {
  const response = await fetch(scope, { cache: 'no-cache' });
  const page = await response.text();
  const needed = page.match(/assets\/[\w.-]+/g) ?? [];
  if (!response.ok || !needed.length || !needed.every(isOwn)) return;
  const loaded = [...needed, ...files.map(nameOf)];
  // Workers of two releases must not change the copy at the same time.
  await navigator.locks.request(CACHE, () =>
    store(new Response(page, response), loaded, isOwn(nameOf(start))),
  );
}

self.addEventListener('activate', (event) => event.waitUntil(self.clients.claim()));
self.addEventListener('message', (event) => event.waitUntil(keepRelease(event.data)));

self.addEventListener('fetch', (event) => {
  const { request } = event;
  if (request.method !== 'GET') return;
  const name = nameOf(request.url);
  if (isHashed(name)) event.respondWith(fromCacheFirst(request));
  else if (isPage(name) || name === 'config.json') event.respondWith(fromServerOrCopy(request));
  else if (isPicture(name) || isLook(request)) event.respondWith(fromNetworkFirst(request));
});
