// @vitest-environment node
import { sumBy } from 'es-toolkit';
import { expect, test } from 'vitest';
import { createSandbox, type Sandbox } from './createSandbox';
import { dateText, dayText } from './kit/serviceDates';
import { createClient } from './testClient';
import type { Attempt } from './world/attempts';
import type { Environment } from './world/environments';
import { historyOf } from './world/history';
import type { Instance } from './world/instance';
import { notificationsFor } from './world/notifications';
import { findPerson } from './world/people';
import { countTowardsGoal } from './world/playing';
import { findRound } from './world/rounds';
import { changeSetting } from './world/settings';
import { findEnvironment, standingIn } from './world/standings';
import type { World } from './world/world';

/**
 * The sandbox's clock starts here, so due dates, time limits and the expected texts below hold on
 * any day.
 */
const NOW = new Date('2026-03-02T12:00:00Z');
const ANA = 101;
const DAVI = 103;
const ORIGIN = 20101;
const FIRST = 2010101;
const RUNNING = 2010104;
const DUEL = 2010203;
const GOAL = 2010305;

/** Ana's points and progress in an environment, as different pages and reports show them. */
async function pagesOfAna(sandbox: Sandbox) {
  const client = createClient(sandbox);
  const [ana, marina] = ['ana', 'marina'].map((login) => sandbox.signIn('aurora', login).access_token);
  // Asks as Ana unless another token is given; the reports are read as Marina.
  const get = async (path: string, token = ana) => (await client.get(path, token)).body;
  const report = async (id: number) => {
    const rows = await get(`/api/aurora/reports/legacy/${id}/1/json?competitionId=201`, marina);
    return (rows as Record<string, number | string>[]).filter(({ Login }) => Login === 'ana');
  };
  const legacy = `customerId=aurora&userId=${ANA}&competitionId=201&returnFormat=json`;

  const { ROOT } = await get(`/ws/getTrack.aspx?${legacy}`);
  // The old service gives a lone track as an object and several as a list. Wrapping and flattening
  // handles both, and `flatMap` does the same for modules.
  const modules = [ROOT.TRACKS.TRACK]
    .flat()
    .flatMap(({ ROUND }: { ROUND: Record<string, string>[] }) => ROUND)
    .filter(({ typeRound }) => typeRound !== 'link');
  const [card] = (await get(`/api/aurora/users/${ANA}/competitions/201`)).results;
  const ranking = (await get('/api/aurora/ranking/competition/201?take=99')).results;
  const byModule = await report(12);
  const byTrack = await report(1);
  const history = (await get(`/api/aurora/users/${ANA}/history/summaryDetails`)).results;
  // The old service writes ids and scores as text. A module that isn't among Ana's tracks gives
  // NaN and not 0, so it can't be taken for one without points.
  const pointsOf = (id: number) => Number(modules.find(({ roundId }) => roundId === String(id))?.score);
  return {
    card,
    byModule,
    pointsOf,
    points: {
      card: card.score,
      ranking: ranking.find(({ user_id }: { user_id: number }) => user_id === ANA).score,
      byModule: sumBy(byModule, ({ Pontos }) => Number(Pontos)),
    },
    /** Points in the tracks that Ana takes now. */
    pointsNow: {
      track: sumBy(modules, ({ score }) => Number(score)),
      byTrack: sumBy(byTrack, ({ Pontos }) => Number(Pontos)),
    },
    done: {
      card: card.total_attempts_performed + card.total_attempts_reproved,
      track: modules.filter(({ status }) => status === 'done').length,
      byTrack: sumBy(byTrack, ({ Concluídos }) => Number(Concluídos)),
    },
    modules: {
      card: card.total_rounds,
      track: modules.length,
      byTrack: sumBy(byTrack, ({ Módulos }) => Number(Módulos)),
    },
    historyOf: (id: number) =>
      history.find(({ round_id }: { round_id: number }) => round_id === id)?.attempt_score,
  };
}

/**
 * Expects one value under all names. The expected object repeats the first value under each name,
 * so a failure shows which page differs and by how much.
 */
const same = (figures: Record<string, number>) => {
  const values = Object.values(figures);
  expect(figures).toEqual(Object.fromEntries(Object.keys(figures).map((name) => [name, values[0]])));
  return values[0]!;
};

/**
 * Takes the last matching attempt in the order of the list, not by date. Attempts that a test
 * pushes come after the others and are therefore found first.
 */
const lastTry = ({ attempts }: Instance, roundId: number, userId = ANA): Attempt =>
  attempts.findLast(({ round_id, user_id }) => round_id === roundId && user_id === userId)!;

/**
 * Switches on partial scores for the first environment, so that unfinished attempts bring points
 * in it.
 */
const countUnfinished = ({ environments }: Instance) =>
  changeSetting(environments[0]!.settings, 'count_partial_score_in_rankings', { enabled: true });

/**
 * Replaces the tracks assigned to Ana in the first environment by those for which `isChosen`
 * holds. The tracks themselves and her attempts stay, so points from a track that she has lost can
 * still be checked.
 */
function chooseTracksOfAna({ environments }: Instance, isChosen: (trackId: number) => boolean) {
  const [{ members, tracks }] = environments as [Environment];
  members.find(({ user_id }) => user_id === ANA)!.tracks = tracks
    .filter(({ record }) => isChosen(record.track_id))
    .map(({ record }) => ({
      track_id: record.track_id,
      game_profile_id: 2,
      last_update_origin: null,
      last_update_date: null,
      updated_by: null,
    }));
}

/**
 * Books an amount towards Ana's goal on her latest attempt, by the same function that the sandbox
 * uses during play. The cases use 49 and 50 to test both sides of the mark at which the goal is
 * reached.
 */
function countGoal(instance: Instance, world: World, counted: number) {
  const place = findRound(instance, GOAL);
  const play = { ...place, world, instance, person: findPerson(instance, ANA), now: NOW };
  countTowardsGoal(play, lastTry(instance, GOAL), counted);
}

/** Changes to the data, each with the module that they affect and the points that Ana gains there. */
const CASES: [
  name: string,
  happen: (instance: Instance, world: World) => void,
  roundId: number,
  gain: number,
][] = [
  ['a module is under way', () => {}, RUNNING, 0],
  ['a module is under way and unfinished ones count', countUnfinished, RUNNING, 50],
  [
    'a later try brings less',
    (instance) => {
      // Adds a second, worse try after the first. Only its id and points differ. The gain of 0
      // means that the better result goes on counting.
      const first = lastTry(instance, FIRST);
      instance.attempts.push({ ...first, attempt_id: 1, points: 10 });
    },
    FIRST,
    0,
  ],
  [
    'a duel is lost',
    (instance) => {
      // Raises the points of Davi, Ana's opponent, above hers. Her own attempt isn't touched, yet
      // she loses the 30 points of a won duel.
      lastTry(instance, DUEL, DAVI).points = 999;
    },
    DUEL,
    -30,
  ],
  ['a track is taken from her', (instance) => chooseTracksOfAna(instance, (id) => id !== ORIGIN), DUEL, 0],
  [
    'an unfinished module is hidden',
    (instance) => {
      // Hides the running module. The gain is read from another module, and the comparison of
      // counts then checks that every page leaves the hidden one out.
      findRound(instance, RUNNING).round.visible = false;
    },
    FIRST,
    0,
  ],
  ['her goal counts although it is not reached', countUnfinished, GOAL, 64],
  [
    'her goal is not reached and has no partial score',
    (instance, world) => {
      // Partial scores are allowed for the environment but not for this module, so the module's
      // setting has to win: 49 brings nothing, while the case before it gains 64.
      countUnfinished(instance);
      findRound(instance, GOAL).round.allow_partial_score = false;
      countGoal(instance, world, 49);
    },
    GOAL,
    0,
  ],
  ['her goal is reached', (instance, world) => countGoal(instance, world, 50), GOAL, 100],
];

// Reads the pages before and after each change and compares the gain in the affected module. The
// groups of figures are then compared among themselves, so a change that reaches one page but not
// the others fails.
test.each(CASES)('all pages tell the same figures when %s', async (_, happen, roundId, gain) => {
  const sandbox = createSandbox({ now: NOW });
  const before = await pagesOfAna(sandbox);
  happen(sandbox.world.instances[0]!, sandbox.world);
  const after = await pagesOfAna(sandbox);
  expect(after.pointsOf(roundId) - before.pointsOf(roundId)).toBe(gain);
  // Points of the whole environment and points of the present tracks are separate groups: when a
  // track is taken away, the first may keep points that the second no longer shows.
  same(after.points);
  same(after.pointsNow);
  same(after.done);
  same(after.modules);
  // The share counts passed and failed modules alike and is rounded: 3 of 8 gives 37.5 and so 38.
  const share = (100 * after.done.card) / after.card.total_rounds;
  expect(after.card.percent_of_competition).toBe(Math.round(share));
});

test('an attempt ends with its time limit, also while its learner is away', async () => {
  const LIMITED = 2010202;
  const sandbox = createSandbox({ now: NOW });
  const aurora = sandbox.world.instances[0]!;
  // The fields that turn a copy of an earlier attempt into one still running in the limited
  // module. The rest of the copy stays as it was.
  const running = { attempt_id: 1, round_id: LIMITED, ended_at: null, answers: [] };
  aurora.attempts.push({ ...lastTry(aurora, FIRST), ...running });
  const { access_token: marina } = sandbox.signIn('aurora', 'marina');
  // Asks only for a report and never opens the module as Ana, so the attempt has to be ended by
  // its time limit and not by a visit of hers.
  const path = `/api/aurora/reports/legacy/12/1/json?roundId=${LIMITED}`;
  const { body } = await createClient(sandbox).get(path, marina);
  expect(body).toContainEqual(expect.objectContaining({ Login: 'ana', Status: 'Reprovado' }));
});

test('people aren’t notified of a challenge in a module from which they are exempted', () => {
  const CHALLENGED = 2010204;
  const aurora = createSandbox({ now: NOW }).world.instances[0]!;
  // Computes the notifications afresh at each call, so that the second one sees the exemption
  // added in between.
  const ids = () =>
    notificationsFor(aurora, aurora.environments[0]!, ANA, NOW).map(({ round_id }) => round_id);
  // Shows that the challenge is announced at first; otherwise its absence later would prove
  // nothing.
  expect(ids()).toContain(CHALLENGED);
  const exemption = { round_id: CHALLENGED, user_id: ANA, start_date: '', end_date: '' };
  aurora.exemptions.push({ ...exemption, round_exemption_id: 9 });
  expect(ids()).not.toContain(CHALLENGED);
});

test('an environment is complete for a person once they have completed their own tracks', async () => {
  const sandbox = createSandbox({ now: NOW });
  const aurora = sandbox.world.instances[0]!;
  const { track } = findRound(aurora, FIRST);
  // Leaves only the modules before the running one, which Ana has finished.
  track.rounds = track.rounds.filter(({ round_id }) => round_id < RUNNING);
  // The environment still has other tracks, but Ana has only this one, so 100 shows that they
  // don't count for her.
  chooseTracksOfAna(aurora, (id) => id === ORIGIN);
  expect((await pagesOfAna(sandbox)).card.percent_of_competition).toBe(100);
  const { summary } = historyOf(aurora, findPerson(aurora, ANA), NOW);
  // Her history has to agree with the card and count the environment as completed once.
  expect(summary).toContainEqual({ metric: 'CompetitionsCompletedCount', count: 1 });
});

test('certificate, notifications and reports show the same expiry date of a completed track', async () => {
  const TOMAS = 112;
  const EXPIRED = 21201;
  const sandbox = createSandbox({ now: NOW });
  const [aurora] = sandbox.world.instances;
  // Taken by id and not by position, because the test changes this environment's certificates and
  // members.
  const environment = aurora!.environments.find(({ record }) => record.competition_id === 212)!;
  const client = createClient(sandbox);
  const { access_token: marina } = sandbox.signIn('aurora', 'marina');
  const report = async (id: number) =>
    (await client.get(`/api/aurora/reports/legacy/${id}/1/json?competitionId=212`, marina)).body;
  const RECERTIFICATIONS = 14;
  const CERTIFICATES = 10;

  const [row] = await report(RECERTIFICATIONS);
  expect(row).toMatchObject({ Login: 'tomas', Trilha: environment.record.name, Status: 'Vencido' });
  // The track gives no certificates yet, so their report is empty although the repetition has
  // already expired.
  expect(await report(CERTIFICATES)).toEqual([]);
  environment.tracks[0]!.record.enable_track_certificate = true;
  // Once certificates are on, the report lists one for the completion in the past, with the same
  // expiry date as in the report on repetitions.
  expect(await report(CERTIFICATES)).toMatchObject([{ Validade: row.Validade, Status: 'Vencido' }]);

  const certificateOfTrack = async () => {
    const { results } = (await client.get(`/api/aurora/certificates/user/${TOMAS}?take=99`, marina)).body;
    return results.find(({ track_id }: { track_id: number }) => track_id === EXPIRED);
  };
  const certificate = await certificateOfTrack();
  expect(certificate.status_id).toBe(2);
  // The certificate has a date for machines and the report one for people, so the first is written
  // as the second before they are compared.
  expect(dateText(certificate.expiration_date)).toBe(row.Validade);
  const notice = notificationsFor(aurora!, environment, TOMAS, NOW).find(
    ({ title }) => title === 'Certificação expirada',
  );
  expect(dateText(notice!.at)).toBe(row.Validade);

  // Leaving the environment must not cost Tomás his certificate: after he is removed from its
  // members, it is the same in all fields.
  environment.members = environment.members.filter(({ user_id }) => user_id !== TOMAS);
  expect(await certificateOfTrack()).toEqual(certificate);
});

test('a module’s certificate stays valid during another attempt', async () => {
  const sandbox = createSandbox({ now: NOW });
  const aurora = sandbox.world.instances[0]!;
  findRound(aurora, FIRST).round.enable_round_certificate = true;
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('aurora', 'ana');
  const certificates = async () =>
    (await client.get(`/api/aurora/certificates/user/${ANA}?take=99`, access_token)).body.results;
  // Taken before the second attempt and checked to contain the module's certificate, so that the
  // comparison at the end can't pass on an empty list.
  const before = await certificates();
  expect(before).toContainEqual(expect.objectContaining({ round_id: FIRST }));
  // Adds an unfinished attempt behind the finished one. Code that looks only at the latest attempt
  // would lose the certificate here.
  aurora.attempts.push({ ...lastTry(aurora, FIRST), attempt_id: 1, ended_at: null });
  expect(await certificates()).toEqual(before);
});

test('a module counts everywhere as done if its learner is exempted from it for good', async () => {
  const sandbox = createSandbox({ now: NOW });
  const aurora = sandbox.world.instances[0]!;
  const { track } = findRound(aurora, RUNNING);
  // Keeps the modules up to the running one, four in all. The exemption covers the only one that
  // isn't finished.
  track.rounds = track.rounds.filter(({ round_id }) => round_id <= RUNNING);
  track.record.enable_track_certificate = true;
  const exemption = { round_id: RUNNING, user_id: ANA, start_date: '', end_date: '' };
  aurora.exemptions.push({ ...exemption, round_exemption_id: 9 });
  const client = createClient(sandbox);
  const [ana, marina] = ['ana', 'marina'].map((login) => sandbox.signIn('aurora', login).access_token);
  const report = async (id: number) =>
    (await client.get(`/api/aurora/reports/legacy/${id}/1/json?trackId=${ORIGIN}`, marina)).body.filter(
      ({ Login }: { Login: string }) => Login === 'ana',
    );

  // The statuses come in the order of the modules: two passed, one failed, one exempted.
  const statuses = (await report(12)).map(({ Status }: { Status: string }) => Status);
  expect(statuses).toEqual(['Aprovado', 'Aprovado', 'Reprovado', 'Dispensado']);
  expect(await report(13)).toHaveLength(1);
  // Failed and exempted modules count as done here, so 4 of 4 gives 100 percent.
  expect(await report(1)).toMatchObject([{ Concluídos: 4, 'Progresso (%)': 100 }]);
  const listOf = async (path: string) => (await client.get(`/api/aurora/${path}`, ana)).body.results;
  // Matches an entry of this track by the given fields only, whatever else it contains.
  const ofTrack = (fields: object) => expect.objectContaining({ track_id: ORIGIN, ...fields });
  expect(await listOf(`competitions/trackStatus/${ANA}`)).toContainEqual(ofTrack({ percentual: 100 }));
  const certificate = ofTrack({ source_id: 'TR' });
  expect(await listOf(`certificates/user/${ANA}?take=99`)).toContainEqual(certificate);

  // Exemptions alone earn no certificate.
  aurora.exemptions = track.rounds.map(({ round_id }) => ({ ...exemption, round_exemption_id: 9, round_id }));
  aurora.attempts = aurora.attempts.filter(({ user_id }) => user_id !== ANA);
  expect(await listOf(`competitions/trackStatus/${ANA}`)).toContainEqual(ofTrack({ percentual: 100 }));
  // Without any certificate the answer may lack its list, and the check needs one to search.
  expect(
    (await client.get(`/api/aurora/certificates/user/${ANA}?take=99`, ana)).body.results ?? [],
  ).not.toContainEqual(certificate);
});

test('the home and maps count a link to a module with the state of that module', async () => {
  const ROAST = 20102;
  const TARGET = 2030101;
  const sandbox = createSandbox({ now: NOW });
  const aurora = sandbox.world.instances[0]!;
  const client = createClient(sandbox);
  const { access_token } = sandbox.signIn('aurora', 'ana');
  const get = async (path: string) => (await client.get(`/api/aurora/${path}`, access_token)).body.results;
  const figures = async () => {
    // Compares three views of one track: the home's list, the map and the list of shares. The
    // first two must have the same number of modules, and the third must equal the share computed
    // from the map.
    const rows: { track_id: number; status_id: string }[] = await get(`tracks/allTracksByUser?userId=${ANA}`);
    const states = rows.filter(({ track_id }) => track_id === ROAST).map(({ status_id }) => status_id);
    const ofMap: { status: string }[] = await get(
      `competitions/201/tracks/${ROAST}/users/${ANA}/trackStatus`,
    );
    const shares: { track_id: number; percentual: number }[] = await get(`competitions/trackStatus/${ANA}`);
    // Failed modules, those done elsewhere and those awaiting correction count as done, along with
    // passed ones.
    const done = ofMap.filter(({ status }) =>
      /aprovado|reprovado|realizado_fora|correcao/.test(status),
    ).length;
    expect(states).toHaveLength(ofMap.length);
    const share = Math.round((100 * done) / ofMap.length);
    expect(shares.find(({ track_id }) => track_id === ROAST)?.percentual).toBe(share);
    return { done, modules: states.length };
  };
  const before = await figures();
  // Finishes the module that the link points to, which lies outside this track. The count of
  // modules stays and one more is done, so the link takes over the state of its target.
  aurora.attempts.push({ ...lastTry(aurora, FIRST), attempt_id: 1, round_id: TARGET });
  expect(await figures()).toEqual({ ...before, done: before.done + 1 });
});

test('the progress of a track that opened again starts anew, and its points stay', async () => {
  const sandbox = createSandbox({ now: NOW });
  const client = createClient(sandbox);
  const { access_token: marina } = sandbox.signIn('aurora', 'marina');
  // `days` is added to the query as it is, so it has to start with `&`.
  const rows = async (days = '') =>
    (await client.get(`/api/aurora/reports/legacy/12/1/json?competitionId=212${days}`, marina)).body;
  const again = await rows();
  expect(again).toHaveLength(3);
  for (const row of again) {
    // In the new run the modules look untouched, with no tries, start or mark, although Tomás
    // completed them before.
    expect(row).toMatchObject({ Status: 'Não iniciado', Tentativas: 0, Início: null, 'Nota (%)': null });
    // Points belong to the person and not to the run, so they outlast the fresh start.
    expect(row.Pontos).toBeGreaterThan(0);
  }
  // A start date in the past brings the earlier run back into the report, with its result and its
  // one try.
  expect((await rows('&startDate=2025-01-01'))[0]).toMatchObject({ Status: 'Aprovado', Tentativas: 1 });

  // A renewal opens a completed track again. Its modules stay open even after the renewal's last day.
  const { user_id, access_token } = sandbox.signIn('aurora', 'tomas');
  // The learner's own page has to agree with the report: the three modules are open again.
  const home = (await client.get(`/api/aurora/tracks/allTracksByUser?userId=${user_id}`, access_token)).body;
  const statuses = home.results
    .filter(({ competition_id }: { competition_id: number }) => competition_id === 212)
    .map(({ status_id }: { status_id: string }) => status_id);
  expect(statuses).toEqual(['nao_iniciado', 'nao_iniciado', 'nao_iniciado']);
});

test('a yearly course counts as done until its repetition is due, while its learners see it open', async () => {
  const TOMAS = 112;
  const ANOTHER_LEARNER = 111;
  const COURSE = 206;
  const sandbox = createSandbox({ now: NOW });
  // Leaves Tomás as the only person whose progress counts, so that each percentage below is either
  // 0 or 100.
  const aurora = sandbox.world.instances[0]!;
  // Only Tomás has completed the course. The others are an inactive person and a manager.
  findPerson(aurora, ANOTHER_LEARNER).status = false;

  // The default is computed at each call, so it follows the clock when the test moves it. Passing
  // a date asks for the state at that day instead.
  async function figures(days = { endDate: dayText(sandbox.clock.now()) }) {
    const client = createClient(sandbox);
    const [tomas, marina] = ['tomas', 'marina'].map((login) => sandbox.signIn('aurora', login).access_token);
    const get = async (path: string, filters: object = {}, token = marina) =>
      (await client.get(`/api/aurora/${path}?${new URLSearchParams({ ...filters })}`, token)).body;
    // The charts take the environment in their query, while the summary covers all environments
    // and is searched by name below.
    const charted = { competitionIds: String(COURSE), ...days };
    const summary = await get('reports/legacy/11/1/json', days);
    const [byEnvironment] = await get(`reports/adhesionScore/competitions/${COURSE}`, days);
    const charts = { charts: 'roundsEngagement,performance', ...charted };
    const { RoundsEngagement, Performance } = await get('analytics/GetCharts', charts);
    const { Detail } = await get('analytics/roundsPerformance/withoutParticipation', charted);
    const [card] = (await get(`users/${TOMAS}/competitions/${COURSE}`, {}, tomas)).results;
    // The first five figures come from managers' reports and charts, the last from the card on the
    // learner's own page. The test is about the moments at which these two views differ.
    return {
      summary: summary.find(({ Ambiente }: { Ambiente: string }) => Ambiente === card.name)['Conclusão (%)'],
      byEnvironment: byEnvironment.percentage_of_rounds_completed,
      chart: RoundsEngagement[0].PercentageCompleted,
      missed: Detail?.results.length ?? 0,
      notStarted: Performance[0].TotalSumNotStarted,
      learner: card.percent_of_competition,
    };
  }
  // The managers' figures while the course counts as done. `learner` is added at each check
  // because it changes independently.
  const done = { summary: 100, byEnvironment: 100, chart: 100, missed: 0, notStarted: 0 };
  const beforeItOpened = { endDate: '2026-02-10' };

  // The repetition is open but not yet due: managers still see the course as done, while Tomás
  // sees it at 0.
  expect(await figures()).toEqual({ ...done, learner: 0 });
  expect(await figures(beforeItOpened)).toEqual({ ...done, learner: 0 });
  // Moves the clock from March 2 to March 22, past the day on which the repetition is due.
  sandbox.clock.advance(20 * 24 * 60 * 60 * 1000);
  const overdue = { summary: 0, byEnvironment: 0, chart: 0, missed: 3, notStarted: 3 };
  expect(await figures()).toEqual({ ...overdue, learner: 0 });
  // Reports on an earlier day keep telling what held then: on March 10 the repetition wasn't due
  // yet.
  expect(await figures({ endDate: '2026-03-10' })).toEqual({ ...done, learner: 0 });

  // The renewal that opened the track again. New attempts have to carry its id to count towards
  // the repetition.
  const { renewal_id } = aurora.renewals.find(
    ({ user_id, track_id }) => user_id === TOMAS && track_id === 20601,
  )!;
  const ended_at = sandbox.clock.now().toISOString();
  // Tomás's attempts in the course's track. The list is complete before copies are added, so it
  // holds none of them.
  const tries = aurora.attempts.filter(
    ({ user_id, round_id }) => user_id === TOMAS && findRound(aurora, round_id).round.track_id === 20601,
  );
  // Repeats each attempt as part of the renewal, finished now. The old ones stay in place as the
  // record of the first completion.
  aurora.attempts.push(
    ...tries.map((attempt, index) => ({ ...attempt, attempt_id: index + 1, renewal_id, ended_at })),
  );
  expect(await figures()).toEqual({ ...done, learner: 100 });
  // The completed repetition must not change what reports say about February; only the learner's
  // card, which takes no date, moves to 100.
  expect(await figures(beforeItOpened)).toEqual({ ...done, learner: 100 });
});

test('charts count the modules that learners see on their own pages', async () => {
  const sandbox = createSandbox({ now: NOW });
  const aurora = sandbox.world.instances[0]!;
  const environment = findEnvironment(aurora, 202);
  const [first, second] = environment.tracks;
  // Switches off one whole track and hides one module of another, so that the chart has to respect
  // both ways of taking modules away.
  first!.record.status = false;
  second!.rounds[0]!.visible = false;
  // Computes the expected figures with `standingIn` for each active learner. Members in other
  // roles and inactive people are left out, as the chart has to leave them out.
  const cards = environment.members
    .filter(({ competition_profile }) => competition_profile === 'jogador')
    .map(({ user_id }) => findPerson(aurora, user_id))
    .filter(({ status }) => status)
    .map((person) => standingIn(aurora, environment, person, NOW));
  const { access_token } = sandbox.signIn('aurora', 'marina');
  const path = '/api/aurora/analytics/GetCharts?charts=roundsEngagement&competitionIds=202';
  const { body } = await createClient(sandbox).get(path, access_token);
  // The chart's totals must be the sums over the learners' cards. Despite its name,
  // `TotalApproved` includes failed modules, like the share on the card.
  expect(body.RoundsEngagement[0]).toMatchObject({
    TotalPlanned: sumBy(cards, ({ total_rounds }) => total_rounds),
    TotalApproved: sumBy(cards, (card) => card.total_attempts_performed + card.total_attempts_reproved),
  });
});
