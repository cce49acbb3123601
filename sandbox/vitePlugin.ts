import { fileURLToPath } from 'node:url';
import { getRequestListener } from '@hono/node-server';
import { type Plugin, type PreviewServer, runnerImport, type ViteDevServer } from 'vite';
import { buildSitePages } from '../build/sitePages.ts';
import type { Sandbox } from './createSandbox';

type SandboxModule = typeof import('./createSandbox');

const MODULE = fileURLToPath(new URL('./createSandbox.ts', import.meta.url));
const OURS =
  /^\/(config\.json|customer\/zelmor\/leaderboard\.json|(api|ws|sls|app|sso|files|components|trackEditor|track|ip|_sandbox)(\/[^?]*)?)(\?|$)/;

/** Paths below `/components` that Vite serves itself. */
const PAGES = /^\/components\/pdfViewer\//;

function install(
  server: ViteDevServer | PreviewServer,
  /** Folder of the built pages in which courses and maps run. */
  site: string,
  load: () => Promise<SandboxModule>,
) {
  const { config, httpServer, middlewares } = server;
  let createSandbox: SandboxModule['createSandbox'] | undefined;
  let sandbox: Sandbox | undefined;

  /**
   * Creates the stand-in back end. After a change of its source code, replaces it with a new one that takes
   * over the saved state.
   */
  async function running(): Promise<Sandbox> {
    const current = await load();
    if (!sandbox || current.createSandbox !== createSandbox) {
      sandbox?.close();
      createSandbox = current.createSandbox;
      sandbox = createSandbox({
        stateFile: `${config.root}/.sandbox/state.json`,
        hasFileHost: true,
        site,
      });
    }
    return sandbox;
  }

  const listener = getRequestListener(async (request, env) => (await running()).app.fetch(request, env), {
    overrideGlobalObjects: false,
  });
  middlewares.use((request, response, next) => {
    if (OURS.test(request.url ?? '') && !PAGES.test(request.url ?? '')) listener(request, response);
    else next();
  });

  httpServer?.once('listening', async () => {
    const address = httpServer.address();
    const port = typeof address === 'object' ? address?.port : config.server.port;
    const people = (await running()).signIns();
    config.logger.info(`\n  Sandbox: http://localhost:${port}/_sandbox\n\n${people}\n`);
  });
  httpServer?.once('close', () => sandbox?.close());
}

/** Serves the stand-in together with the application, in development and in the preview of a build. */
export const sandboxPlugin = (): Plugin => ({
  name: 'orvane-sandbox',
  apply: 'serve',
  // Names that end in `.test` stay on this machine, so people can try a company's own host.
  config: () => ({ server: { allowedHosts: ['.test'] }, preview: { allowedHosts: ['.test'] } }),
  configureServer(server) {
    // In development, the pages in which courses and maps run are built separately. A build already contains
    // them.
    const site = `${server.config.root}/.sandbox`;
    buildSitePages(site).catch((error: Error) => server.config.logger.error(error.message));
    install(server, site, () => server.ssrLoadModule(MODULE) as Promise<SandboxModule>);
  },
  configurePreviewServer: (server) => {
    const loaded = runnerImport<SandboxModule>(MODULE).then(({ module }) => module);
    install(server, `${server.config.root}/dist`, () => loaded);
  },
});
