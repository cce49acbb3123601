import { readdirSync } from 'node:fs';
import { serveStatic } from '@hono/node-server/serve-static';
import type { MiddlewareHandler } from 'hono';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { APP_VERSION } from '~/shell/version';
import { type Application, startApplication } from './application';
import { offlineCopy } from './offlineCopy';

/** The release that the simulated server offers, and a pattern for the files that it has lost. */
const server = { release: 1, missing: /^$/, sendsPageInstead: false };

const names = new Set(readdirSync('dist/assets'));
/** Each release is the built site with another version and other names of its hashed files. */
const inRelease = (text: string, release: number) =>
  text
    .replace(/[\w.-]+\.\w+/g, (name) => (names.has(name) ? `r${release}.${name}` : name))
    .replaceAll(APP_VERSION, `release ${release}`);

const isMissing = (path: string) =>
  path.startsWith('/assets/') && (!path.includes(`/r${server.release}.`) || server.missing.test(path));

const builtFiles = serveStatic({
  root: './dist',
  rewriteRequestPath: (path) =>
    path === '/' || isMissing(path) ? '/index.html' : path.replace(`/r${server.release}.`, '/'),
});

const site: MiddlewareHandler = async (c, next) => {
  if (isMissing(c.req.path) && !server.sendsPageInstead) {
    // Some servers send the header for hashed files with errors, too, so browsers keep the error.
    c.header('cache-control', 'max-age=31536000, immutable');
    return c.notFound();
  }
  // The next release may come while this response is on its way.
  const { release } = server;
  const response = await builtFiles(c, next);
  // Leaves responses of the stand-in back end unchanged.
  if (!response || c.finalized) return;
  const type = response.headers.get('content-type') ?? '';
  if (!/html|css|javascript/.test(type)) return response;
  return new Response(inRelease(await response.text(), release), { headers: { 'content-type': type } });
};

let application: Application;
beforeAll(async () => {
  application = await startApplication({ site, opensOffline: true });
});
afterAll(() => application.stop());
beforeEach(() => Object.assign(server, { release: 1, missing: /^$/, sendsPageInstead: false }));

/** Waits until the service worker has stored the page of the current release. */
const untilKept = (page: Page) =>
  expect.poll(() => offlineCopy(page)).toContain(`assets/r${server.release}.`);

async function openKept() {
  const page = await application.open('/?customerId=aurora#/loginform');
  await untilKept(page);
  return page;
}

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
  await page.goto(`${application.address}/index.html`);
  expect(await page.locator('.LoginForm__version').innerText()).toBe('release 2');
  const names = () =>
    page.evaluate(async () => {
      const cache = await caches.open((await caches.keys())[0]!);
      return (await cache.keys()).map(({ url }) => url).filter((url) => url.includes('/assets/r1.'));
    });
  await expect.poll(names).toEqual([]);
});

test.each([
  ['the script that starts it', /index-/, false],
  ['a style sheet', /application-.+css/, false],
  ['a style sheet, in whose place the server sends a page,', /application-.+css/, true],
])(
  'after a release whose %s is missing, the last one opens offline until the new one opens completely',
  async (_, missing, sendsPageInstead) => {
    const page = await openKept();
    Object.assign(server, { release: 2, missing, sendsPageInstead });
    await page.reload({ waitUntil: 'networkidle' });
    expect(await reload(page, { isOffline: true })).toBe('release 1');

    server.missing = /^$/;
    expect(await reload(page)).toBe('release 2');
    await untilKept(page);
    expect(await reload(page, { isOffline: true })).toBe('release 2');
  },
);

test('a tab that stays open over a release opens again offline, as does the next one', async () => {
  const page = await openKept();
  server.release = 2;
  const startsWorker = () =>
    page.evaluate(async () => {
      const registration = await navigator.serviceWorker.ready;
      await registration.update();
      return registration.installing !== null;
    });
  await expect.poll(startsWorker).toBe(false);
  expect(await reload(page, { isOffline: true })).toBe('release 1');

  await page.context().setOffline(false);
  const nextTab = await page.context().newPage();
  await nextTab.goto(page.url());
  await untilKept(nextTab);
  expect(await reload(page, { isOffline: true })).toBe('release 2');
});

test.each([
  ['script', /index-/],
  ['style sheet', /application-.+css/],
])('a first visit whose %s does not arrive says so, and opens at another try', async (_, missing) => {
  server.missing = missing;
  const page = await application.open('/', { locale: 'en-AU', serviceWorkers: 'block' });
  const tryAgain = page.getByRole('alert').getByRole('button', { name: 'Try again' });
  await tryAgain.waitFor();
  server.missing = /^$/;
  await tryAgain.click();
  await page.getByTestId('LoginFormCustomer__CustomerId').waitFor();
});
