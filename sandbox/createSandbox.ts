import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { dirname, join } from 'node:path';
import { getRequestListener, type HttpBindings } from '@hono/node-server';
import { type Context, Hono } from 'hono';
import { cors } from 'hono/cors';
import { appConfigFor } from './appConfig';
import { controlPages } from './control';
import { servedFiles } from './files';
import { WORK } from './jobs';
import { Clock } from './kit/clock';
import { createDispatcher } from './kit/dispatch';
import { Faults } from './kit/faults';
import { FileStore } from './kit/fileStore';
import { NullLists } from './kit/nullLists';
import { originsAt } from './kit/origins';
import { fingerprint, keepState } from './kit/savedState';
import { createWorkshop } from './kit/workshop';
import { FAMILIES } from './routes';
import { leaderboard } from './seed/leaderboard';
import { signInList } from './seed/signIns';
import { createWorld } from './seed/world';
import { sameInstance } from './world/instance';
import { findByLogin } from './world/people';
import { openSession } from './world/sessions';

interface SandboxOptions {
  now?: Date;
  /** File that keeps the data between runs. */
  stateFile?: string;
  /**
   * Serves the file store and the authoring tool from their own hosts, as in production. Only browsers can
   * reach these hosts.
   */
  hasFileHost?: boolean;
  /** Folder of the built pages in which courses and maps run. */
  site?: string;
}

/** Address of the application's page in component tests. */
const TEST_PAGE = 'http://localhost:3000';

/** Creates a stand-in back end with the demo companies. */
export function createSandbox({ now, stateFile, hasFileHost = false, site }: SandboxOptions = {}) {
  const clock = new Clock(now);
  const world = createWorld(clock.now());
  const faults = new Faults();
  const nullLists = new NullLists();
  // Keeps files in a folder `files` beside the state file: `/tmp/a/state.json` leads to
  // `/tmp/a/files`. Without a state file there is no such folder.
  const files = new FileStore(world, clock, stateFile && join(dirname(stateFile), 'files'), site);
  // The fingerprint is taken from demo data created for a fixed moment. It therefore depends on
  // the data and not on the day of the start, and can be compared between runs.
  const state = stateFile
    ? keepState(stateFile, fingerprint(createWorld(new Date(0))), world, clock)
    : undefined;

  const work = createWorkshop({ world, clock, files, faults }, WORK);

  const reset = () => {
    // Fills the existing object instead of replacing it, because the routes, the file store and
    // the workshop hold references to it. The clock keeps its time, and the new data is created
    // for that time.
    Object.assign(world, createWorld(clock.now()));
    faults.clear();
    nullLists.isOn = false;
  };

  /** Opens a session without the sign-in form. */
  const signIn = (customerId: string, login: string) => {
    const instance = world.instances.find(({ customer_id }) => sameInstance(customer_id, customerId));
    const person = instance && findByLogin(instance, login);
    // An unknown company and an unknown login end in the same error, which names both.
    if (!person) throw new Error(`There is no ${login} at ${customerId}.`);
    const client = { client_id: 'sandbox', device: 'computer', is_blocked: false };
    return openSession(world, { instance, person, now: clock.now(), ...client });
  };

  /**
   * The file store allows only the application's origins, as in production; the services allow every origin.
   */
  const allowed = (origin: string, { req }: Context) => {
    // Outside the file store, every origin is allowed. For files, `find` returns the caller's
    // origin if it is the application's or a company's, and undefined otherwise, so no origin is
    // allowed.
    if (!req.path.startsWith('/files/')) return '*';
    const { application, companyOrigins = [] } = appConfigFor(world, originsAt(req.url, hasFileHost));
    return [application.BASE_FRONT_URL, ...companyOrigins].find((front) => front === origin);
  };

  const app = new Hono<{ Bindings: HttpBindings }>();
  // Browsers hide the `date` header from scripts of other origins unless it is exposed, and it
  // carries the sandbox's time.
  app.use(cors({ origin: allowed, exposeHeaders: ['date'] }));
  // Works after the handlers that follow, so that the date includes a change of the clock made by
  // this very request, and the state is saved after the change.
  app.use(async (c, next) => {
    await next();
    c.header('date', clock.now().toUTCString());
    state?.writeSoon();
  });
  // Finishes due background work before the request is handled, so that the answer can already
  // show its results.
  app.use(async (_, next) => {
    await work();
    await next();
  });
  // Stands before the faults, so that a fault with a broad pattern can't block the routes that
  // remove it.
  app.route('/_sandbox', controlPages({ world, clock, faults, nullLists, files, reset, signIn }));
  app.use(faults.middleware);
  // Pages in the file store read the configuration at the second address.
  for (const place of ['/config.json', '/files/_system/config.json'])
    app.get(place, (c) => c.json(appConfigFor(world, originsAt(c.req.url, hasFileHost))));
  app.get('/customer/zelmor/leaderboard.json', (c) => c.json(leaderboard));
  // Requests given to `app` directly have no socket, so they count as coming from this computer.
  app.get('/ip', (c) => c.text(c.env.incoming?.socket.remoteAddress ?? '127.0.0.1'));
  app.get('/files/*', servedFiles(files));
  for (const folder of ['components', 'trackEditor', 'track']) {
    app.get(`/${folder}/*`, (c) => {
      // Drops the leading slash, as in `/track/index.html`, which is looked up as
      // `track/index.html`.
      const page = files.readOwnPage(c.req.path.slice(1));
      return page
        ? new Response(page.bytes as BodyInit, { headers: { 'content-type': page.type } })
        : c.notFound();
    });
  }
  // Registered after the configuration, files and pages, so that null lists reach only the
  // simulated services.
  app.use(nullLists.middleware);
  app.all(
    '*',
    createDispatcher(
      { world, clock, files, originsAt: (address) => originsAt(address, hasFileHost) },
      FAMILIES,
    ),
  );

  // Turns any error that a handler throws into a JSON answer with status 500, and logs it with its
  // stack.
  app.onError((error, c) => {
    console.error(error);
    return c.json({ message: error.message }, 500);
  });

  /** Starts a server on a free port. */
  const listen = async () => {
    // Leaves the global `Request` and `Response` of the process alone, which matters when the
    // server runs inside a test.
    const server = createServer(getRequestListener(app.fetch, { overrideGlobalObjects: false }));
    // Port 0 lets the system choose a free port, so several servers can run side by side. The
    // address is known only after the server listens.
    await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
    const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
    const close = () => {
      // `close` waits for open connections, and those that clients keep alive could hold it up for
      // long.
      server.closeAllConnections();
      return new Promise<void>((resolve) => server.close(() => resolve()));
    };
    // The configuration names this server's own address for files too, whatever `hasFileHost`
    // says, and the test page as the application's address.
    return { url, config: appConfigFor(world, originsAt(url, false), TEST_PAGE), close };
  };

  return {
    app,
    world,
    clock,
    faults,
    nullLists,
    files,
    reset,
    signIn,
    signIns: () => signInList(world),
    listen,
    /** Saves pending changes. */
    close: () => state?.write(),
  };
}

export type Sandbox = ReturnType<typeof createSandbox>;
