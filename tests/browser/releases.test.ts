/*
 * Tests how the application survives new releases, broken servers, missing networks and faulty
 * storage with the help of its service worker. A middleware serves the built site from disk as
 * release 1 or 2, renaming files and versions on the way, and misbehaves as the shared server
 * settings say. Tests change these settings between page loads, and they are restored before each
 * test. The version on the login form then tells which release a page came from. The built site
 * must exist in the dist folder before these tests start.
 */
import { readdirSync } from 'node:fs';
import { serveStatic } from '@hono/node-server/serve-static';
import type { MiddlewareHandler } from 'hono';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { APP_VERSION } from '~/shell/version';
import { type Application, startApplication } from './application';
import { offlineCopy } from './offlineCopy';

/** Settings of the simulated server. */
interface Server {
  /** the release that it offers */
  release: number;
  /** files that it has lost */
  missing: RegExp;
  /**
   * If true, a request for a missing file gets the index page with a successful status instead of
   * a 404.
   */
  sendsPageInstead: boolean;
  /** status of its answers to requests for the page and the configuration */
  status: number;
  /** milliseconds until it sends the page */
  delay: number;
  /** text of `config.json` in place of the stand-in's */
  config?: string;
}
/**
 * A server without trouble. The pattern matches only an empty text, and request paths are not
 * empty, so no file is missing. The configuration is listed as undefined on purpose: copying these
 * values over the settings then also clears one that a test has set.
 */
const WELL: Server = {
  release: 1,
  missing: /^$/,
  sendsPageInstead: false,
  status: 200,
  delay: 0,
  config: undefined,
};
const server = { ...WELL };

/** Each release is the built site with another version, and with other hashes in the names of its files. */
const nameIn = (release: number, name: string) => name.replace(/..(?=\.\w+$)/, `r${release}`);
/**
 * The last two characters before the extension make way for the release, so index-Ab12.js becomes
 * index-Abr1.js in release 1 and index-Abr2.js in release 2. The length stays the same.
 */
const builtNames = readdirSync('dist/assets');
/**
 * Leads from the names of both releases back to the file on disk: /assets/index-Abr2.js to
 * index-Ab12.js.
 */
const builtNameOf = new Map(
  [1, 2].flatMap((release) => builtNames.map((name) => [`/assets/${nameIn(release, name)}`, name])),
);
/**
 * Renames the references inside a text in the same way, so that the files of a release load each
 * other. Other words with a dot stay as they are, because only names of built files are replaced.
 */
const inRelease = (text: string, release: number) =>
  text
    .replace(/[\w.-]+\.\w+/g, (name) => (builtNames.includes(name) ? nameIn(release, name) : name))
    .replaceAll(APP_VERSION, `release ${release}`);

/**
 * Looks only at the end of the name, so it works for paths and for whole addresses from the cache.
 */
const isOfRelease = (path: string, release: number) => path.replace(/\.\w+$/, '').endsWith(`r${release}`);

/**
 * The server holds one release at a time: once it offers release 2, the files of release 1 are
 * missing, too.
 */
const isMissing = (path: string) =>
  path.startsWith('/assets/') && (!isOfRelease(path, server.release) || server.missing.test(path));

const builtFiles = serveStatic({
  root: './dist',
  // Missing files get this far only if the server is to send a page in their place; otherwise the
  // middleware below has already answered with 404.
  rewriteRequestPath: (path) => {
    if (path === '/' || isMissing(path)) return '/index.html';
    const name = builtNameOf.get(path);
    return name ? `/assets/${name}` : path;
  },
});

/** Hashed files that browsers have requested, in this order. */
let requested: string[] = [];

/**
 * The order of the checks matters: a bad status comes before the replaced configuration, and the
 * delay for the page before the release is read, so a late page belongs to the release offered at
 * that moment.
 */
const site: MiddlewareHandler = async (c, next) => {
  if (c.req.path.startsWith('/assets/')) requested.push(c.req.path);
  // The failing status concerns only the page and the configuration. Hashed files and the back end
  // still answer.
  const opens = ['/', '/index.html', '/config.json'].includes(c.req.path);
  if (opens && server.status !== 200) return new Response(null, { status: server.status });
  if (c.req.path === '/config.json' && server.config) return c.body(server.config);
  if (c.req.path === '/') await new Promise((resolve) => setTimeout(resolve, server.delay));
  // Some servers send this header with errors, too, so browsers keep the error.
  const forever = { 'cache-control': 'max-age=31536000, immutable' };
  if (isMissing(c.req.path) && !server.sendsPageInstead)
    return new Response(null, { status: 404, headers: forever });
  // The next release may come while this response is on its way.
  const { release } = server;
  const response = await builtFiles(c, next);
  // Leaves responses of the stand-in back end unchanged.
  if (!response || c.finalized) return;
  const type = response.headers.get('content-type') ?? '';
  // Images, fonts and other types contain no names to replace, and reading them as text would
  // damage them.
  if (!/html|css|javascript/.test(type)) return response;
  // The headers are built afresh, because the length of the file on disk no longer fits once the
  // version has been replaced. A page sent in place of a hashed file also gets the long lifetime.
  const headers = { 'content-type': type, ...(c.req.path.startsWith('/assets/') && forever) };
  return new Response(inRelease(await response.text(), release), { headers });
};

let application: Application;
beforeAll(async () => {
  application = await startApplication({ site, opensOffline: true });
});
afterAll(() => application.stop());
beforeEach(() => Object.assign(server, WELL));

/** Waits until the service worker has stored the page of the current release. */
const untilKept = (page: Page) => expect.poll(() => offlineCopy(page)).toContain(`r${server.release}.js`);

/** Waits until the next opening without a network shows the current release, whichever `page` belongs to. */
const untilStored = (page: Page) =>
  expect
    .poll(() => page.evaluate(async () => (await caches.match('/'))?.text()))
    .toContain(`r${server.release}.js`);

/**
 * Starting point of most tests: a page at the login form, with release 1 stored for use without a
 * network.
 */
async function openKept() {
  const page = await application.open('/?customerId=aurora#/loginform');
  await untilKept(page);
  return page;
}

/**
 * Sets the network on each call, so a call without the option brings the page back online. The
 * result is the version that the login form shows.
 */
async function reload(page: Page, { isOffline = false } = {}) {
  await page.context().setOffline(isOffline);
  // Without a network, Chromium sometimes never fires `load`, although the page is there.
  await page.reload({ waitUntil: 'commit' });
  return page.locator('.LoginForm__version').innerText();
}

test('the service worker keeps a release once it has opened, and deletes the last one’s files', async () => {
  const page = await openKept();
  expect(await reload(page, { isOffline: true })).toBe('release 1');
  server.release = 2;
  expect(await reload(page)).toBe('release 2');
  await untilKept(page);
  expect(await reload(page, { isOffline: true })).toBe('release 2');
  // The network is still off from the reload before, so this second path to the page must be
  // answered from the device as well.
  await page.goto(`${application.address}/index.html`);
  expect(await page.locator('.LoginForm__version').innerText()).toBe('release 2');
  const names = () =>
    page.evaluate(async () => {
      const cache = await caches.open((await caches.keys())[0]!);
      return (await cache.keys()).map(({ url }) => url);
    });
  // Deleting the old files may take a moment after the new release has opened, so the list is read
  // until none of them is left.
  await expect.poll(async () => (await names()).filter((url) => isOfRelease(url, 1))).toEqual([]);
});

test.each([
  ['the script that starts it', /index-/, false],
  ['a style sheet', /application-.+css/, false],
  ['a style sheet, in whose place the server sends a page', /application-.+css/, true],
])(
  'after a release that lacks %s, the last one opens offline until the new one opens completely',
  async (_, missing, sendsPageInstead) => {
    const page = await openKept();
    Object.assign(server, { release: 2, missing, sendsPageInstead });
    // Gives the device time to try the incomplete release before the network goes. The helper is
    // no use here, because it waits for a version that a page without its script may not show.
    await page.reload({ waitUntil: 'networkidle' });
    expect(await reload(page, { isOffline: true })).toBe('release 1');

    server.missing = /^$/;
    expect(await reload(page)).toBe('release 2');
    await untilKept(page);
    expect(await reload(page, { isOffline: true })).toBe('release 2');
  },
);

test('a tab that stays open over a release opens the new one offline', async () => {
  const page = await openKept();
  server.release = 2;
  // Lets the browser look for a new worker without a reload, as it may do for a tab that stays
  // open.
  await page.evaluate(async () => (await navigator.serviceWorker.ready).update());
  await untilStored(page);
  expect(await reload(page, { isOffline: true })).toBe('release 2');
});

test('after a release, the pages that the device held open offline', async () => {
  const places: [path: string, text: string][] = [
    ['/competition/201', 'Da flor ao fruto'],
    ['/competition/201/leaderboard', 'Torrefação e cafeterias'],
    ['/competition/201/store', 'Capa de herói'],
    ['/competition/201/round/2010101', 'Quanto tempo leva, no café arábica'],
  ];
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  const visit = async ([path, text]: (typeof places)[number]) => {
    await page.goto(`${application.address}/#${path}`);
    await page.getByText(text).first().waitFor();
  };
  for (const place of places) await visit(place);

  // Under the new release, only the home page opens while there is a network. The four places must
  // then show what the device stored during the first visits.
  server.release = 2;
  await page.goto(`${application.address}/#/home`);
  await page.reload();
  await untilKept(page);
  await page.context().setOffline(true);
  await page.reload({ waitUntil: 'commit' });
  for (const place of places) await visit(place);
});

test.each([404, 502])('a device opens its copy while the server answers with %i', async (status) => {
  const page = await openKept();
  server.status = status;
  expect(await reload(page)).toBe('release 1');
});

test('a device keeps its configuration while the new file is broken, and takes the mended one', async () => {
  const page = await openKept();
  const read = () => page.evaluate(async () => (await fetch('config.json')).text());
  const good = await read();
  // A comma before the last brace makes the JSON invalid: {"a":1} becomes {"a":1,}.
  server.config = good.replace(/}$/, ',}');
  expect(await reload(page)).toBe('release 1');
  expect(await reload(page, { isOffline: true })).toBe('release 1');

  // The added entry keeps the file valid but makes it differ from the first one, so the comparison
  // without a network shows which of them the device has kept.
  server.config = good.replace('{', '{"isMended":true,');
  expect(await reload(page)).toBe('release 1');
  await page.context().setOffline(true);
  expect(await read()).toBe(server.config);
});

test('a device without free space opens a new release online, and the last one offline', async () => {
  const page = await openKept();
  const devTools = await page.context().newCDPSession(page);
  // With room for a single byte, the files of the new release cannot be stored. The page must then
  // come from the network, and the copy of release 1 must stay whole.
  await devTools.send('Storage.overrideQuotaForOrigin', { origin: application.address, quotaSize: 1 });
  server.release = 2;
  expect(await reload(page)).toBe('release 2');
  await page.waitForLoadState('networkidle');
  expect(await reload(page, { isOffline: true })).toBe('release 1');
});

test.each([
  [
    'stores empty files when it is full',
    () => {
      // Keeps the real function and calls it with an empty body, while status and headers stay
      // those of the response. The stored file thus looks successful but has no content.
      const { put } = Cache.prototype;
      Cache.prototype.put = function (key, response) {
        return put.call(this, key, new Response(null, response));
      };
      // A page can open before the worker has deleted these files.
      Cache.prototype.delete = async () => false;
    },
  ],
  [
    'is out of order',
    () => {
      // Opening the storage and searching it both fail, as if the browser could not reach its
      // files.
      const fail = () => Promise.reject(new Error('Unexpected internal error'));
      Object.assign(caches, { open: fail, match: fail });
    },
  ],
])('the application opens on a device whose storage %s', async (_, breakStorage) => {
  const page = await openKept();
  // The change applies inside the worker alone. The page has its own storage functions, so the
  // next line can still delete the stored files.
  await page.context().serviceWorkers()[0]!.evaluate(breakStorage);
  await page.evaluate(async () => caches.delete((await caches.keys())[0]!));
  // Each page needs a process of its own, because reloads reuse files from memory.
  for (let visits = 0; visits < 2; visits += 1) {
    const next = await page.context().newPage();
    await next.goto(page.url());
    expect(await next.locator('.LoginForm__version').innerText()).toBe('release 1');
  }
});

test('a page that the server sends too late is that of the new release at the next opening', async () => {
  const page = await openKept();
  await page.waitForLoadState('networkidle');
  // The page takes 5.5 seconds, longer than the application waits, so the stored release 1 opens
  // in the meantime. The late answer must still be stored for the next opening.
  Object.assign(server, { release: 2, delay: 5500 });
  expect(await reload(page)).toBe('release 1');
  server.delay = 0;
  await untilStored(page);
  expect(await reload(page, { isOffline: true })).toBe('release 2');
});

test.each([
  ['script', /index-/],
  ['style sheet', /application-.+css/],
])('a first visit whose %s does not arrive says so, and loads only this file again', async (_, missing) => {
  server.missing = missing;
  requested = [];
  // Without a service worker, each file comes straight from the server, and the Australian locale
  // gives the English button.
  const page = await application.open('/', { locale: 'en-AU', serviceWorkers: 'block' });
  const tryAgain = page.getByRole('alert').getByRole('button', { name: 'Try again' });
  await tryAgain.waitFor();
  server.missing = /^$/;
  await tryAgain.click();
  await page.getByTestId('LoginFormCustomer__CustomerId').waitFor();
  // Keeps each path that was requested before: of a, b, a only the second a remains. Nothing but
  // the file that was missing may appear there.
  const repeated = requested.filter((path, index) => requested.indexOf(path) < index);
  expect(repeated.filter((path) => !missing.test(path))).toEqual([]);
});
