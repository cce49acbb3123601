// @vitest-environment node
import { mkdtempSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { createSandbox, type Sandbox } from './createSandbox';
import { runReport } from './reports/exportReport';
import { createClient } from './testClient';
import { isOfNow } from './world/attempts';
import { doingsIn } from './world/counting';
import { historyOf } from './world/history';
import { findByLogin } from './world/people';
import { openRenewals } from './world/recertifications';
import { roundsTaken } from './world/results';
import { isSpared } from './world/rounds';
import { standingIn } from './world/standings';

const NOW = new Date('2026-03-02T12:00:00Z');
const RANKING = 4;
const PROGRESS = 12;
const TOO_LONG = 17;

/**
 * Signs a person in once and binds the token to the requests made through ask. The token comes
 * from the given sandbox, so a test that opens a second sandbox has to call this again. The export
 * address contains the id of the signed-in person.
 */
function as(sandbox: Sandbox, login: string, customerId = 'aurora') {
  const client = createClient(sandbox);
  const { access_token, user_id } = sandbox.signIn(customerId, login);
  // A body passed with GET is dropped, since a GET request can't carry one.
  const ask = (method: string, path: string, body?: unknown) =>
    client.send(method, path, method === 'GET' ? undefined : body, access_token);
  const exportOf = (id: number) => `/sls/misc/${customerId}/export/${user_id}/${id}`;
  return {
    ask,
    exportOf,
    start: (id: number, params = {}) => ask('POST', exportOf(id), { endpoint: { params } }),
  };
}

test('reports, people’s histories and their points show the same figures', () => {
  const { world } = createSandbox({ now: NOW });
  const [aurora] = world.instances;
  // Opens completed tracks that people must repeat. Learners see their modules open, while reports count the
  // earlier results until the repetition is due.
  openRenewals(world, aurora!, NOW);
  expect(aurora!.renewals.length).toBeGreaterThan(0);
  for (const person of aurora!.people) {
    // Only finished modules are compared. The scope holds a single person, so the figures can be
    // set against that person's own history.
    const done = doingsIn(aurora!, { people: [person] }, NOW).filter(({ ended_at }) => ended_at);
    const { results } = historyOf(aurora!, person, NOW);
    for (const { round, points } of done) {
      expect(results).toContainEqual(
        expect.objectContaining({ round_id: round.round_id, attempt_score: points }),
      );
    }
    for (const environment of aurora!.environments) {
      if (!environment.members.some(({ user_id }) => user_id === person.user_id)) continue;
      // Renewed tracks make the two sides differ: reports still count the earlier results, while
      // the standing counts what belongs to the present round of learning. Keeping only modules
      // whose last attempt is of now brings the report's figures down to the standing's.
      const here = done.filter(
        ({ environment: place, round, turn }) =>
          place === environment && isOfNow(aurora!, round, turn.at(-1)!),
      );
      const standing = standingIn(aurora!, environment, person, NOW);
      // Spared modules enter the standing's totals without a finished attempt of now, so they are
      // added to the finished ones. With 4 finished and 1 spared, performed and reproved attempts
      // together must come to 5.
      const spared = roundsTaken(environment, person.user_id).filter((round) =>
        isSpared(aurora!, round, person.user_id),
      );
      expect(standing.total_attempts_performed + standing.total_attempts_reproved).toBe(
        here.length + spared.length,
      );
    }
  }
});

test('the report of a ranking has the same places as the ranking, though its administrator manages only some groups', () => {
  const { world } = createSandbox({ now: NOW });
  const aurora = world.instances[0]!;
  const vitor = findByLogin(aurora, 'vitor')!;
  const environment = aurora.environments.find(({ record }) => record.competition_id === 201)!;
  const asked = new URLSearchParams({ competitionId: '201' });
  const rows = runReport({ instance: aurora, person: vitor, now: NOW }, RANKING, asked);
  // Without this check, an empty report would pass, because the loop would compare nothing.
  expect(rows.length).toBeGreaterThan(1);
  for (const { Login, Posição } of rows) {
    const { position } = standingIn(aurora, environment, findByLogin(aurora, String(Login))!, NOW);
    // The report leaves the place null for a person without one, while the standing says -1, so
    // null is turned into -1 before comparing.
    expect(Posição ?? -1).toBe(position);
  }
});

test('a report is made while nobody asks and while the server is off', async () => {
  // A new directory for each run keeps the state of an earlier run out of this one. Both sandboxes
  // share the file, which is how the second one learns of the job.
  const stateFile = join(mkdtempSync(join(tmpdir(), 'sandbox-')), 'state.json');
  const first = createSandbox({ now: NOW, stateFile });
  const marina = as(first, 'marina');
  await marina.start(PROGRESS, { competitionId: '201' });
  const { body } = await marina.ask('GET', `${marina.exportOf(PROGRESS)}/status`);
  expect(body.status).toBe('waiting');
  first.close();

  const second = createSandbox({ now: NOW, stateFile });
  // The clock stood still in the first sandbox, so the job was waiting when it closed. Moving the
  // second clock by a minute makes the job due, and the request below finds it finished.
  second.clock.advance(60_000);
  const again = as(second, 'marina');
  const { body: job } = await again.ask('GET', again.exportOf(PROGRESS));
  expect(job).toMatchObject({ jobStatus: 'success', endpoint: { params: { competitionId: '201' } } });
  // People can open a report's file without a session if they know its address.
  const { body: rows } = await createClient(second).get(new URL(job.payload.location.json).pathname);
  // A size of 1 proves two things: the filter on environment 201 survived the restart, and the
  // report has at least one row.
  expect(new Set(rows.map(({ Ambiente }: { Ambiente: string }) => Ambiente)).size).toBe(1);
});

test('a person without the right to a report gets it at no address', async () => {
  const sandbox = createSandbox({ now: NOW });
  const [marina, vitor] = [as(sandbox, 'marina'), as(sandbox, 'vitor')];
  await marina.start(PROGRESS);
  sandbox.clock.advance(60_000);
  // Tries both ways to the same report: the finished job under its owner's address, and the older
  // address that gives rows directly.
  for (const path of [marina.exportOf(PROGRESS), '/api/aurora/reports/legacy/12/104/json']) {
    expect((await vitor.ask('GET', path)).status).toBe(403);
  }
  expect((await vitor.start(PROGRESS)).status).toBe(403);
  const filter = { name: 'Torra', export_data_id: PROGRESS };
  const { body: saved } = await marina.ask('POST', '/api/aurora/reportFilters', filter);
  const own = `/api/aurora/reportFilters/${saved.report_filter_id}`;
  const list = `/api/aurora/reportFilters/exportData/${PROGRESS}`;
  // The three requests use the owner's real filter id, so a 403 comes from the missing right and
  // not from a wrong address. The owner's own deletion must still succeed afterwards, which shows
  // that the refused one removed nothing.
  const tries = [vitor.ask('GET', list), vitor.ask('PUT', own, filter), vitor.ask('DELETE', own)];
  expect((await Promise.all(tries)).map(({ status }) => status)).toEqual([403, 403, 403]);
  expect((await marina.ask('DELETE', own)).status).toBe(204);
  // Vítor manages only some groups, so his report contains only their people.
  const { body } = await vitor.ask('GET', '/api/aurora/reports/legacy/5/1/json');
  const logins = body.map(({ Login }: { Login: string }) => Login);
  expect(logins).toContain('davi');
  expect(logins).not.toContain('ana');
});

test('a report that is too long fails and says why', async () => {
  const sandbox = createSandbox({ now: NOW });
  const marina = as(sandbox, 'marina');
  await marina.start(TOO_LONG);
  sandbox.clock.advance(60_000);
  const { body } = await marina.ask('GET', marina.exportOf(TOO_LONG));
  // The expected word is part of the error that messagesBetweenPeople throws, which tells people
  // to filter by environment.
  expect(body).toMatchObject({ jobStatus: 'failed', lastError: expect.stringContaining('ambiente') });
});

test('a report tells apart two choices whose ids end alike', async () => {
  const sandbox = createSandbox({ now: NOW });
  const [aurora] = sandbox.world.instances;
  const activity = aurora!.activities.find(({ activity_id }) => activity_id === 31001)!;
  const [short, long] = activity.alternatives;
  // The id 12 is also the end of 112. A plain text search for 12=true would find it inside
  // 112=true and report the wrong choice as well.
  Object.assign(short!, { alternative_id: 12 });
  Object.assign(long!, { alternative_id: 112 });
  for (const answer of aurora!.attempts.flatMap(({ answers }) => answers)) {
    if (answer.activity_id === 31001) answer.text = '12=false;112=true';
  }
  const { body } = await as(sandbox, 'marina').ask('GET', '/api/aurora/reports/legacy/3/1/json');
  const given = body.filter(({ Atividade }: { Atividade: string }) => Atividade === activity.title);
  // Comparing sets ignores how many people answered, but fails if the text of the short id's
  // choice turns up even once.
  expect(new Set(given.map(({ Resposta }: { Resposta: string }) => Resposta))).toEqual(new Set([long!.text]));
});
