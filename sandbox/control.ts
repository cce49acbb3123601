/*
 * Builds the routes through which a developer or a test steers the sandbox over HTTP: entering as
 * a demo person, reading mails and codes, making requests fail, moving the clock and starting
 * over. The routes keep no state of their own. They read and change the objects that the caller
 * passes in and also gives to the simulated services, so a change made here shows in later
 * requests to those services. Routes that change something answer with the sandbox's time.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type Context, Hono } from 'hono';
import { deleteCookie } from 'hono/cookie';
import { academyPages } from './academy/academy';
import type { Clock } from './kit/clock';
import type { Fault, Faults } from './kit/faults';
import type { FileStore } from './kit/fileStore';
import type { NullLists } from './kit/nullLists';
import { totpCode } from './kit/totp';
import { signInList } from './seed/signIns';
import { shellPage } from './shellPage';
import type { Session } from './world/sessions';
import type { World } from './world/world';

interface Controls {
  world: World;
  clock: Clock;
  faults: Faults;
  nullLists: NullLists;
  files: FileStore;
  reset(): void;
  signIn(customerId: string, login: string): Session;
}

const DEVICE_WORKER = join(import.meta.dirname, 'deviceWorker.js');

const HELP = `The sandbox stands in for the platform's services.

GET    /_sandbox/enter?customerId=aurora&login=ana     signs in and opens the application
GET    /_sandbox/enter?customerId=girassol&login=nina&isTrial=1
                                                       the first visit of a new company, which sets it up
GET    /_sandbox/shell?customerId=aurora&login=ana     the same in a stand-in for the mobile shell
GET    /_sandbox/mails                                 e-mails that would have been sent, codes among them
GET    /_sandbox/codes                                 what everybody's authenticator app shows now
GET    /_sandbox/classes                               what the codes of classes in person say
GET    /_sandbox/academy                               another learning system, which plays SCORM packages
POST   /_sandbox/faults  {"on": "GET /api/*/infos/settings", "status": 500, "times": 2}
                         or "delay": 3000 (ms), or "drop": true, or "lose": true (the answer alone);
                         "body" for the failure's body
                         "on": "JOB training" fails what the assistant makes next; also "JOB export", "JOB import"
DELETE /_sandbox/faults
POST   /_sandbox/nullLists {"isOn": true}    sends null for lists: all empty ones, and those in each list's last record
POST   /_sandbox/clock   {"now": "2026-03-01T09:00:00Z"} or {"advance": 3600000} (ms)
POST   /_sandbox/reset   the world as it was at the very first start
`;

/** Pages below `/_sandbox` that control the stand-in. */
export function controlPages({ world, clock, faults, nullLists, files, reset, signIn }: Controls) {
  const pages = new Hono();
  // The common answer of the routes that change something. It is built after the change, so
  // `/clock` tells the new time.
  const told = () => ({ now: clock.now().toISOString() });

  pages.get('/', (c) => c.text(`${HELP}\n${signInList(world)}\n`));
  pages.get('/mails', (c) => c.json(world.mails));
  // Lists only accounts with an authenticator; the others give an empty list, which `flatMap`
  // drops. Codes are computed for the sandbox's clock, so they change when the clock is moved and
  // can differ from those of a real authenticator app.
  pages.get('/codes', (c) =>
    c.json(
      world.instances.flatMap(({ customer_id, accounts }) =>
        accounts.flatMap(({ user_id, authenticator }) =>
          authenticator ? [{ customer_id, user_id, code: totpCode(authenticator.secret, clock.now()) }] : [],
        ),
      ),
    ),
  );
  // Tells for each class in person the code to type and the text of its QR code, which puts the
  // company in front: activity 5 of aurora has the code 5 and the scanned text `aurora_5`.
  pages.get('/classes', (c) =>
    c.json(
      world.instances.flatMap(({ customer_id, activities }) =>
        activities
          .filter(({ activity_type }) => activity_type.activity_type_id === 'presencial_qrcode')
          .map(({ title, activity_id }) => ({
            title,
            code: activity_id,
            scanned: `${customer_id}_${activity_id}`,
          })),
      ),
    ),
  );

  // Opens a new session at each call. A missing parameter becomes an empty text, for which
  // `signIn` finds nobody and throws.
  const keyFor = (c: Context) => signIn(c.req.query('customerId') ?? '', c.req.query('login') ?? '').key;
  pages.get('/enter', (c) => {
    // Signs out whoever is signed in, because the application would ask before it replaces another person's
    // session.
    if (c.req.header('sec-fetch-dest') === 'document')
      for (const name of ['orvaneAuthKey', 'orvaneAuthSession']) deleteCookie(c, name);
    // The key goes into the fragment, where the application's own router reads it; browsers don't
    // send that part to the server.
    return c.redirect(`/#/login?key=${keyFor(c)}${c.req.query('isTrial') ? '&isTrial=1' : ''}`);
  });
  pages.get('/shell', async (c) => {
    // Works in two steps. With a login, it opens a session and redirects to itself with the key in
    // the fragment. The second request has no login in its query, so it goes on to deliver the
    // page and doesn't redirect again.
    if (c.req.query('login')) return c.redirect(`/_sandbox/shell#/login?key=${keyFor(c)}`);
    // Fetches the application's start page from the same origin and hands its HTML to `shellPage`,
    // so the shell runs the application as it is served now.
    const page = await fetch(new URL('/', c.req.url));
    return c.html(shellPage(await page.text()));
  });

  pages.route('/academy', academyPages({ world, files }));

  // The worker lies below `/_sandbox`, and browsers limit a worker to its own folder by default.
  // The header `service-worker-allowed` lets it control the whole origin. The file is read at each
  // request, so edits take effect without a restart.
  pages.get('/deviceWorker.js', (c) =>
    c.body(readFileSync(DEVICE_WORKER), 200, {
      'content-type': 'text/javascript; charset=utf-8',
      'cache-control': 'no-cache',
      'service-worker-allowed': '/',
    }),
  );

  pages.post('/faults', async (c) => {
    faults.add(await c.req.json<Fault>());
    return c.json(told());
  });
  pages.delete('/faults', (c) => {
    faults.clear();
    return c.json(told());
  });
  pages.post('/nullLists', async (c) => {
    nullLists.isOn = (await c.req.json<{ isOn: boolean }>()).isOn;
    return c.json(told());
  });
  pages.post('/clock', async (c) => {
    // Both fields may come together: `now` is set first and `advance` is added to it, so 09:00 and
    // 3600000 give 10:00. An advance of 0 or an empty `now` changes nothing.
    const { now, advance } = await c.req.json<{ now?: string; advance?: number }>();
    if (now) clock.set(new Date(now));
    if (advance) clock.advance(advance);
    return c.json(told());
  });
  pages.post('/reset', (c) => {
    reset();
    return c.json(told());
  });
  return pages;
}
