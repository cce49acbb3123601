// @vitest-environment node
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';
import { changeSetting } from './world/settings';

const NOW = new Date('2026-03-02T12:03:00Z');
const ADRIANA = 'adriana.almeida';
const GROUPS = '/ws/getRanking.aspx?competitionId=415&groupId=24';

function enter(login: string, customerId = 'veloz') {
  const sandbox = createSandbox({ now: NOW });
  const client = createClient(sandbox);
  const { access_token, user_id } = sandbox.signIn(customerId, login);
  const ask = (path: string) => client.get(path, access_token);
  return { sandbox, ask, own: `customerId=${customerId}&userId=${user_id}` };
}

test('people are ranked by what they have done, groups by their people', async () => {
  const { ask, own } = enter(ADRIANA);
  const { ROOT } = (await ask(`${GROUPS}&${own}`)).body;
  const curitiba = ROOT.GROUPS.GROUP.find(({ groupId }: { groupId: string }) => groupId === '25');
  expect(curitiba).toMatchObject({ lastLevel: 'true', myRanking: 'true' });

  const scores: number[] = [];
  for (let page = 1, hasMore = true; hasMore; page++) {
    const list = `/ws/getRankingList.aspx?competitionId=415&groupId=25&pageNumber=${page}&${own}`;
    const { root } = (await ask(list)).body;
    scores.push(...root.users.user.map(({ score }: { score: string }) => Number(score)));
    hasMore = root.config.loadMoreItems === 'true';
    expect(scores.length).toBe(hasMore ? page * 10 : Number(root.users.qtdusers));
  }
  expect(scores.length).toBeGreaterThan(30);
  expect(scores).toEqual(scores.toSorted((one, other) => other - one));
  const average = scores.reduce((sum, score) => sum + score, 0) / scores.length;
  expect(Number(curitiba.score)).toBeCloseTo(average, 1);
});

test('a ranking that is worked out every five minutes knows nothing newer', async () => {
  const { sandbox, ask } = enter(ADRIANA);
  const instance = sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
  const adriana = instance.people.find(({ login }) => login === ADRIANA)!;
  const own = instance.attempts.filter(({ user_id, ended_at }) => user_id === adriana.user_id && ended_at);
  const scoreNow = async () =>
    (await ask(`/api/veloz/ranking/competition/415?userName=${ADRIANA}`)).body.results[0].score;
  const before = await scoreNow();
  const best = own.toSorted((one, other) => other.points - one.points)[0]!;
  best.ended_at = new Date(NOW.getTime() - 60_000).toISOString();
  expect(await scoreNow()).toBe(before - best.points);
  sandbox.clock.advance(2 * 60_000);
  expect(await scoreNow()).toBe(before);
});

test('a ranking of the company counts its own tracks, and shows names and scores as it says', async () => {
  const { sandbox, ask } = enter('ana', 'aurora');
  const { custom_group_rankings: rankings, people } = sandbox.world.instances[0]!;
  const ranking = rankings.find(({ name }) => name === 'Mestres da torra')!;
  type Row = { user_id: number; user_name: string; score: number; max_score: number };
  const rows = async (): Promise<Row[]> =>
    (await ask('/api/aurora/ranking/competition/201?take=99&customGroupRankingId=3')).body.results;
  const nameOf = ({ user_id }: Row) => people.find((person) => person.user_id === user_id)!.name;
  const own = ({ user_id }: Row) => user_id === 101;

  const all = (await ask('/api/aurora/ranking/competition/201?take=99')).body.results as Row[];
  const found = await rows();
  expect(found[0]!.max_score).toBeLessThan(all[0]!.max_score);
  expect(found[0]).toMatchObject({ show_score_as_percentage: true });
  const shown = found.filter((row) => row.user_name === nameOf(row));
  expect(shown).toEqual(found.filter((row) => row.score >= 200 || own(row)));
  expect(shown.length).toBeLessThan(found.length);

  ranking.hide_name_of_participants_in_ranking = false;
  expect((await rows()).filter((row) => row.user_name === nameOf(row))).toHaveLength(1);
  ranking.status = false;
  expect((await ask('/api/aurora/customGroupRankings')).body.results).toHaveLength(2);
  expect(await rows()).toBeUndefined();
});

test('only those see a ranking to whom the environment opens it', async () => {
  const path = '/api/aurora/ranking/competition/203';
  expect((await enter('ana', 'aurora').ask(path)).status).toBe(403);
  expect((await enter('davi', 'aurora').ask('/api/aurora/ranking/competition/202')).status).toBe(403);
  const { ask } = enter(ADRIANA);
  expect((await ask(`${GROUPS}&customerId=veloz&userId=301`)).status).toBe(403);
});

test('inactive people compete for their group alone, where the environment counts them', async () => {
  const { sandbox, ask, own } = enter('ana', 'aurora');
  const { people, environments } = sandbox.world.instances[0]!;
  const davi = people.find(({ login }) => login === 'davi')!;
  const namesIn = async (path: string) => JSON.stringify((await ask(path)).body).includes(davi.name);
  const group = `/ws/getRankingList.aspx?competitionId=201&groupId=${davi.groups[0]?.group_id}&pageSize=99&${own}`;
  const rankings = [
    group,
    '/api/aurora/ranking/competition/201?take=99',
    '/api/aurora/ranking/general?take=99',
  ];
  const shown = () => Promise.all(rankings.map(namesIn));

  expect(await shown()).toEqual([true, true, true]);
  davi.status = false;
  expect(await shown()).toEqual([false, false, false]);
  const setting = 'consider_inactive_users_score_in_ranking_group';
  changeSetting(environments[0]!.settings, setting, { enabled: true });
  expect(await shown()).toEqual([true, false, false]);
});
