import { readFile } from 'node:fs/promises';
import { type HttpBindings, serve } from '@hono/node-server';
import { serveStatic } from '@hono/node-server/serve-static';
import { Hono } from 'hono';
import { type Browser, type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { createSandbox } from '../../sandbox/createSandbox';
import { findBrowser } from '../../scripts/browser.mjs';

export type Application = Awaited<ReturnType<typeof startApplication>>;

/** The built application with a stand-in back end of its own, and a browser to use it with. */
export async function startApplication() {
  const sandbox = createSandbox();
  const site = new Hono();
  site.use('*', serveStatic({ root: './dist' }));
  site.get('/', async (c) => c.html(await readFile('dist/index.html', 'utf8')));
  site.all('*', (c) => sandbox.app.fetch(c.req.raw, c.env as HttpBindings));

  const server = await new Promise<ReturnType<typeof serve>>((resolve) => {
    const started = serve({ fetch: site.fetch, port: 0 }, () => resolve(started));
  });
  const { port } = server.address() as { port: number };
  const browser: Browser = await chromium.launch({ executablePath: findBrowser() });

  return {
    sandbox,
    address: `http://localhost:${port}`,
    /** a person at a device of their own */
    async open(path = '/', options: BrowserContextOptions = {}): Promise<Page> {
      const context = await browser.newContext({
        locale: 'pt-BR',
        viewport: { width: 1440, height: 900 },
        ...options,
      });
      const page = await context.newPage();
      page.setDefaultTimeout(15_000);
      await page.goto(`http://localhost:${port}${path}`);
      return page;
    },
    async stop() {
      await browser.close();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
