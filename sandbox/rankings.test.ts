// @vitest-environment node
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';
import { findPerson } from './world/people';
import { findRound } from './world/rounds';
import { changeSetting } from './world/settings';

const NOW = new Date('2026-03-02T12:03:00Z');
const FIRST = 2010101;
const DAVI = 103;
const LUCIA = 105;
const ADRIANA = 'adriana.almeida';
const GROUPS = '/ws/getRanking.aspx?competitionId=415&groupId=24';

/**
 * Each call makes a new sandbox whose clock starts at NOW, so changes to its world stay within one
 * test. The result has a getter that uses the person's token, and the query parameters that the
 * legacy addresses take.
 */
function enter(login: string, customerId = 'veloz') {
  const sandbox = createSandbox({ now: NOW });
  const client = createClient(sandbox);
  const { access_token, user_id } = sandbox.signIn(customerId, login);
  const ask = (path: string) => client.get(path, access_token);
  return { sandbox, ask, own: `customerId=${customerId}&userId=${user_id}` };
}

test('people are ranked by their results, groups by those of their people', async () => {
  const { ask, own } = enter(ADRIANA);
  const { ROOT } = (await ask(`${GROUPS}&${own}`)).body;
  // The ids in legacy documents are strings, hence '25' and not 25.
  const curitiba = ROOT.GROUPS.GROUP.find(({ groupId }: { groupId: string }) => groupId === '25');
  expect(curitiba).toMatchObject({ lastLevel: 'true', myRanking: 'true' });

  const scores: number[] = [];
  // Follows the pages until the answer says that there are no more.
  for (let page = 1, hasMore = true; hasMore; page++) {
    const list = `/ws/getRankingList.aspx?competitionId=415&groupId=25&pageNumber=${page}&${own}`;
    const { root } = (await ask(list)).body;
    scores.push(...root.users.user.map(({ score }: { score: string }) => Number(score)));
    hasMore = root.config.loadMoreItems === 'true';
    // While there are more pages each one holds ten people, so 30 scores have been collected after
    // page 3. After the last page the number must equal the total that the ranking reports.
    expect(scores.length).toBe(hasMore ? page * 10 : Number(root.users.qtdusers));
  }
  // Makes sure that the loop went through at least four pages.
  expect(scores.length).toBeGreaterThan(30);
  expect(scores).toEqual(scores.toSorted((one, other) => other - one));
  const average = scores.reduce((sum, score) => sum + score, 0) / scores.length;
  // The group's score is the mean of its people's scores. With a precision of 1 the two may differ
  // by less than 0.05, which leaves room for rounding.
  expect(Number(curitiba.score)).toBeCloseTo(average, 1);
});

test('a ranking shows the state of its last update', async () => {
  const { sandbox, ask } = enter(ADRIANA);
  const instance = sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
  const adriana = instance.people.find(({ login }) => login === ADRIANA)!;
  // Only attempts that have ended are candidates, since the test moves the end of one of them.
  const own = instance.attempts.filter(({ user_id, ended_at }) => user_id === adriana.user_id && ended_at);
  const scoreNow = async () =>
    (await ask(`/api/veloz/ranking/competition/415?userName=${ADRIANA}`)).body.results[0].score;
  const before = await scoreNow();
  const best = own.toSorted((one, other) => other.points - one.points)[0]!;
  // Moves the end to 12:02, one minute before the sandbox's present. The ranking shown at 12:03
  // doesn't count the attempt yet, so its points are missing from the score.
  best.ended_at = new Date(NOW.getTime() - 60_000).toISOString();
  expect(await scoreNow()).toBe(before - best.points);
  // At 12:05 the attempt is counted again, without any further change to the data.
  sandbox.clock.advance(2 * 60_000);
  expect(await scoreNow()).toBe(before);
});

test('one of the company’s rankings counts its own tracks, and shows names and scores by its settings', async () => {
  const { sandbox, ask } = enter('ana', 'aurora');
  const { custom_group_rankings: rankings, people } = sandbox.world.instances[0]!;
  const ranking = rankings.find(({ name }) => name === 'Mestres da torra')!;
  type Row = { user_id: number; user_name: string; score: number; max_score: number };
  // A take of 99 is meant to fetch the whole ranking at once; the checks below compare rows, not
  // pages.
  const rows = async (): Promise<Row[]> =>
    (await ask('/api/aurora/ranking/competition/201?take=99&customGroupRankingId=3')).body.results;
  const nameOf = ({ user_id }: Row) => people.find((person) => person.user_id === user_id)!.name;
  const own = ({ user_id }: Row) => user_id === 101;

  const all = (await ask('/api/aurora/ranking/competition/201?take=99')).body.results as Row[];
  const found = await rows();
  // The highest possible score is lower here than in the environment's ranking, because fewer
  // tracks count.
  expect(found[0]!.max_score).toBeLessThan(all[0]!.max_score);
  expect(found[0]).toMatchObject({ show_score_as_percentage: true });
  // A row shows its name if it equals the one in the person's record.
  const shown = found.filter((row) => row.user_name === nameOf(row));
  // Names appear from a score of 200 upwards, and on the learner's own row whatever its score.
  expect(shown).toEqual(found.filter((row) => row.score >= 200 || own(row)));
  // At least one name must be hidden, or the comparison above would prove little.
  expect(shown.length).toBeLessThan(found.length);

  ranking.hide_name_of_participants_in_ranking = false;
  // With the setting at false, a single row still carries the person's name.
  expect((await rows()).filter((row) => row.user_name === nameOf(row))).toHaveLength(1);
  ranking.status = false;
  expect((await ask('/api/aurora/customGroupRankings')).body.results).toHaveLength(2);
  // A ranking that is switched off gives an answer without results, so rows() returns undefined.
  expect(await rows()).toBeUndefined();
});

test('only people to whom the environment opens a ranking can load it', async () => {
  const path = '/api/aurora/ranking/competition/203';
  expect((await enter('ana', 'aurora').ask(path)).status).toBe(403);
  expect((await enter('davi', 'aurora').ask('/api/aurora/ranking/competition/202')).status).toBe(403);
  const { ask } = enter(ADRIANA);
  expect((await ask(`${GROUPS}&customerId=veloz&userId=301`)).status).toBe(403);
});

test('inactive people count only in their group’s ranking, and only if the environment says so', async () => {
  const { sandbox, ask, own } = enter('ana', 'aurora');
  const { people, environments } = sandbox.world.instances[0]!;
  const davi = people.find(({ login }) => login === 'davi')!;
  // Searches the whole answer as text, which works for the legacy and the newer format alike.
  const namesIn = async (path: string) => JSON.stringify((await ask(path)).body).includes(davi.name);
  // Davi's own group, with a page size of 99 so that he isn't missing merely because of paging.
  const group = `/ws/getRankingList.aspx?competitionId=201&groupId=${davi.groups[0]?.group_id}&pageSize=99&${own}`;
  const rankings = [
    group,
    '/api/aurora/ranking/competition/201?take=99',
    '/api/aurora/ranking/general?take=99',
  ];
  // Results come in the order of the list above: group, environment, general.
  const shown = () => Promise.all(rankings.map(namesIn));

  // Davi has to be in all three at first, otherwise his absence later would mean nothing.
  expect(await shown()).toEqual([true, true, true]);
  davi.status = false;
  expect(await shown()).toEqual([false, false, false]);
  const setting = 'consider_inactive_users_score_in_ranking_group';
  changeSetting(environments[0]!.settings, setting, { enabled: true });
  expect(await shown()).toEqual([true, false, false]);
});

/** Gives two learners the same points at one module. Davi answered sooner, Lúcia in less time. */
function tieUp({ sandbox }: ReturnType<typeof enter>) {
  const aurora = sandbox.world.instances[0]!;
  const { activity_id } = findRound(aurora, FIRST).round.activities[0]!;
  // Any finished attempt at the module serves as a pattern for both learners.
  const first = aurora.attempts.find(({ round_id, ended_at }) => round_id === FIRST && ended_at)!;
  // The copies are shallow and still share answers and seconds with the pattern. That is why these
  // are replaced below and not changed in place.
  const [davi, lucia] = [DAVI, LUCIA].map((user_id) => ({ ...first, user_id, points: 90 }));
  const answer = (answered_at: string) => [{ ...first.answers[0]!, activity_id, answered_at }];
  // Davi answers on 1 February and takes 90 seconds, Lúcia a day later in 30. Each criterion thus
  // puts a different one of them first.
  Object.assign(davi!, { answers: answer('2026-02-01T10:00:00Z'), seconds: { [activity_id]: 90 } });
  Object.assign(lucia!, { answers: answer('2026-02-02T10:00:00Z'), seconds: { [activity_id]: 30 } });
  // Drops the other attempts of both, so that these 90 points are all they have.
  aurora.attempts = [
    ...aurora.attempts.filter(({ user_id }) => ![DAVI, LUCIA].includes(user_id)),
    davi!,
    lucia!,
  ];
  return aurora;
}

test.each([
  ['who_answered_first', [DAVI, LUCIA]],
  ['lowest_response_time', [LUCIA, DAVI]],
  ['none', null],
])(
  'equal scores are ordered by %s, in the ranking, on the card and in the report',
  async (criterion, order) => {
    const visit = enter('ana', 'aurora');
    const aurora = tieUp(visit);
    aurora.environments[0]!.record.tiebreaker_criteria_group_ranking = criterion;
    const { results } = (await visit.ask('/api/aurora/ranking/competition/201?take=99')).body;
    const placeOf = (id: number) =>
      results.find(({ user_id }: { user_id: number }) => user_id === id).position;
    // With a criterion the second person comes directly after the first; without one they share a
    // position.
    if (order) expect(placeOf(order[1]!)).toBe(placeOf(order[0]!) + 1);
    else expect(placeOf(DAVI)).toBe(placeOf(LUCIA));

    const marina = visit.sandbox.signIn('aurora', 'marina').access_token;
    // Uses the same sandbox as the ranking, since the tie exists only there.
    const get = async (path: string) =>
      (await createClient(visit.sandbox).get(`/api/aurora/${path}`, marina)).body;
    const report = await get('reports/legacy/4/1/json?competitionId=201');
    for (const id of [DAVI, LUCIA]) {
      const { login } = findPerson(aurora, id);
      // The card and the report must give the position that the ranking gives, so all three have
      // to break ties alike.
      expect((await get(`users/${id}/competitions/201`)).results[0].position).toBe(placeOf(id));
      expect(report.find(({ Login }: { Login: string }) => Login === login).Posição).toBe(placeOf(id));
    }
  },
);

test('activities that are marked for it alone decide between equal scores', async () => {
  const visit = enter('ana', 'aurora');
  const aurora = tieUp(visit);
  const [, other] = findRound(aurora, FIRST).round.activities;
  const placeOf = async (id: number) =>
    (await visit.ask('/api/aurora/ranking/competition/201?take=99')).body.results.find(
      ({ user_id }: { user_id: number }) => user_id === id,
    ).position;
  // Before anything is marked, Lúcia is ahead of Davi.
  expect(await placeOf(DAVI)).toBeGreaterThan(await placeOf(LUCIA));
  // Neither of them has an answer or a time for this second activity. Once it alone decides,
  // nothing separates them and they share a position.
  other!.allow_tiebreaker = true;
  expect(await placeOf(DAVI)).toBe(await placeOf(LUCIA));
});

test.each([
  ['individual', '/api/aurora/ranking/competition/201?take=99'],
  ['personalized', '/api/aurora/ranking/competition/201?take=99&customGroupRankingId=3'],
  ['group', '/ws/getRankingList.aspx?competitionId=201&groupId=11&pageSize=99'],
])('new people enter the %s ranking after the days that its setting names', async (kind, path) => {
  // The kind is part of the setting's name, so each row of the table switches on the setting that
  // belongs to its address.
  const { sandbox, ask, own } = enter('ana', 'aurora');
  const aurora = sandbox.world.instances[0]!;
  const davi = findPerson(aurora, DAVI);
  // At NOW this is 5 days and 3 minutes ago: fewer than the 10 days set below, so Davi disappears.
  // Six days later it is 11 days ago and he is back.
  davi.registration_date = '2026-02-25T12:00:00Z';
  // Matches "user_id":103 as well as "userid":"103". The word boundary keeps longer ids such as
  // 1030 from counting.
  const isShown = async () => /"user_?id":"?103\b/.test(JSON.stringify((await ask(`${path}&${own}`)).body));
  expect(await isShown()).toBe(true);
  const days = { enabled: true, value: 10 };
  changeSetting(aurora.environments[0]!.settings, `consider_new_player_score_in_${kind}_ranking`, days);
  expect(await isShown()).toBe(false);
  sandbox.clock.advance(6 * 24 * 60 * 60_000);
  expect(await isShown()).toBe(true);
});
