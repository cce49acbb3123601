import { readFile } from 'node:fs/promises';
import { type HttpBindings, serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { partition } from 'es-toolkit';
import { Hono, type MiddlewareHandler } from 'hono';
import { etag } from 'hono/etag';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { createSandbox } from '../../sandbox/createSandbox';
import { findBrowser } from '../../scripts/browser.mjs';

interface Chunk {
  file: string;
  css?: string[];
}

/** Names of the built files that only administrators need. */
async function administrationFiles(): Promise<string[]> {
  const manifest = JSON.parse(await readFile('.build/manifest.json', 'utf8')) as Record<string, Chunk>;
  const [own, others] = partition(Object.entries(manifest), ([source]) =>
    /^src\/(admin|data\/labels\/admin)\/|-administrators-/.test(source),
  );
  // A style sheet that other screens also use isn't the administration's own.
  const shared = new Set(others.flatMap(([, { css = [] }]) => css));
  return own.flatMap(([, { file, css = [] }]) => [file, ...css]).filter((file) => !shared.has(file));
}

/** Hosts that pages may call during the tests. */
const OWN_HOSTS = ['localhost', '127.0.0.1', 'files.localhost', 'authoring.localhost', 'academy.localhost'];

interface Visit extends BrowserContextOptions {
  /**
   * Allows requests for files that only administrators need. In visits of other people, such a request is an
   * error.
   */
  isAdministrator?: boolean;
  /** host in the page's address; 127.0.0.1 only serves the demo company Café Aurora */
  host?: string;
}

export type Application = Awaited<ReturnType<typeof startApplication>>;

interface ApplicationOptions {
  /** Delay of each response in milliseconds. */
  latency?: number;
  /** Whether browsers keep the application's files for offline use, which takes time in each test. */
  opensOffline?: boolean;
  /** Serves the application's files in place of the build, such as those of an older release. */
  site?: MiddlewareHandler;
}

/** All applications that the current test file has started. */
export const applications = new Set<Application>();

/** Serves the built application with its own stand-in back end, and starts a browser. */
export async function startApplication({
  latency = 0,
  opensOffline = false,
  site: otherSite,
}: ApplicationOptions = {}) {
  const sandbox = createSandbox({ hasFileHost: true, site: 'dist' });
  const site = new Hono();
  site.use('*', async (_, next) => {
    if (latency) await new Promise((resolve) => setTimeout(resolve, latency));
    return next();
  });
  // Simulates a server without caching rules, from which browsers would keep the configuration for days.
  site.use('/config.json', async (c, next) => {
    await next();
    c.header('last-modified', 'Mon, 01 Jan 2024 00:00:00 GMT');
  });
  if (otherSite) site.use('*', otherSite);
  // Makes browsers keep these files and ask whether they have changed.
  site.use('/assets/*', etag());
  site.use('*', serveStatic({ root: './dist' }));
  site.get('/', async (c) => c.html(await readFile('dist/index.html', 'utf8')));
  site.all('*', (c) => sandbox.app.fetch(c.req.raw, c.env as HttpBindings));

  const server = await new Promise<ReturnType<typeof serve>>((resolve) => {
    const started = serve({ fetch: site.fetch, port: 0 }, () => resolve(started));
  });
  const { port } = server.address() as { port: number };
  const browser: Browser = await chromium.launch({ executablePath: findBrowser() });

  const administration = await administrationFiles();
  const strays = new Set<string>();
  const foreign = new Set<string>();

  const application = {
    sandbox,
    address: `http://localhost:${port}`,
    /** Opens a page in a new browser context, as if on another device. */
    async open(
      path = '/',
      { isAdministrator = false, host = 'localhost', ...options }: Visit = {},
    ): Promise<Page> {
      const context = await browser.newContext({
        locale: 'pt-BR',
        // Far from the service's time zone, so that tests fail if a module starts or ends by the device's
        // time.
        timezoneId: 'Asia/Tokyo',
        viewport: { width: 1440, height: 900 },
        serviceWorkers: opensOffline ? 'allow' : 'block',
        ...options,
      });
      context.on('request', (request) => {
        const { protocol, hostname } = new URL(request.url());
        if (protocol.startsWith('http') && !OWN_HOSTS.includes(hostname)) foreign.add(request.url());
        const stray = !isAdministrator && administration.find((file) => request.url().endsWith(`/${file}`));
        if (stray) strays.add(stray);
      });
      context.setDefaultTimeout(60_000);
      const page = await context.newPage();
      await page.goto(`http://${host}:${port}${path}`);
      // Waits for the person's first page, because it would replace any page that a test opens earlier.
      await page.waitForURL(({ hash }) => !/^#\/(login\?key=|signedin)/.test(hash));
      return page;
    },
    pages: () => browser.contexts().flatMap((context) => context.pages()),
    closePages: () => Promise.all(browser.contexts().map((context) => context.close())),
    async stop() {
      applications.delete(application);
      await browser.close();
      await new Promise((resolve) => server.close(resolve));
      if (foreign.size)
        throw new Error(`Pages asked hosts that no setting names: ${[...foreign].join(', ')}`);
      if (strays.size) throw new Error(`Learners fetched the administration: ${[...strays].join(', ')}`);
    },
  };
  applications.add(application);
  return application;
}
