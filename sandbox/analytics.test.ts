// @vitest-environment node
import { expect, test } from 'vitest';
import { createSandbox } from './createSandbox';
import { createClient } from './testClient';

/**
 * Signs in once and returns a function that sends GET requests with that token. The fixed clock
 * keeps the figures stable, because deadlines and chosen days are compared with the current time.
 */
function as(login: string) {
  const sandbox = createSandbox({ now: new Date('2026-03-02T12:00:00Z') });
  const { access_token } = sandbox.signIn('aurora', login);
  const client = createClient(sandbox);
  return async (path: string, params: Record<string, string> = {}) =>
    client.send('GET', `/api/aurora/${path}?${new URLSearchParams(params)}`, undefined, access_token);
}

type Row = Record<string, string | number>;
/**
 * The last day is the day of the fixed clock, so modules that end later can't count as missed.
 */
const DAYS = { startDate: '2026-02-01', endDate: '2026-03-02', competitionIds: '201' };

test('charts, their tables, the performance by environment and reports show the same figures', async () => {
  const ask = as('marina');
  const chart = async (charts: string) =>
    (await ask('analytics/GetCharts', { charts, detail: 'false', ...DAYS })).body;
  const detail = async (charts: string): Promise<Row[]> =>
    (await ask('analytics/GetCharts', { charts, detail: 'true', ...DAYS })).body.Detail.results;

  const { body: report } = await ask('reports/legacy/12/1/json', {
    competitionId: '201',
    startDate: DAYS.startDate,
    endDate: DAYS.endDate,
  });
  // The table behind the chart must equal the report row by row, including the order of the rows.
  expect(await detail('performance')).toEqual(report);
  const { body: missed } = await ask('analytics/roundsPerformance/withoutParticipation', DAYS);
  // The sums over all periods are repeated in each row of the chart, so the first row is enough.
  const [total] = (await chart('performance')).Performance;
  expect(total.TotalSumNotStarted).toBe(missed.Detail.results.length);
  // The chart counts modules with attempts and modules never begun. The report covers the first
  // kind and the list of missed modules the second, so their lengths must add up to the total.
  expect(total.TotalSum).toBe(report.length + missed.Detail.results.length);

  // One request can name several charts, and the response has a field for each.
  const { Access, Participation, Engagement } = await chart('access,participation,engagement');
  expect(Access[0].UniqueUsers).toBe((await detail('access')).length);
  expect(Participation[0].UniqueUsers).toBe((await detail('participation')).length);
  // The table for engagement also lists people who never signed in, which is why its length
  // matches the registered people and not the visitors.
  expect(Engagement[0].TotalRegisteredUsers).toBe((await detail('engagement')).length);

  // With a filter for a module, the chart counts everybody who takes the module's track.
  const registered = async (filter: Record<string, string>) =>
    (await ask('analytics/GetCharts', { charts: 'engagement', ...filter })).body.Engagement[0]
      .TotalRegisteredUsers;
  expect(await registered({ roundIds: '2010101' })).toBe(await registered({ trackIds: '20101' }));

  const place = 'reports/adhesionScore/competitions/201/rounds/2010101';
  // These options add the people who have not opened the module or the platform, so that the
  // report covers the same people as the adhesion score.
  const { body: everybody } = await ask('reports/legacy/12/1/json', {
    roundId: '2010101',
    showOnlyPlayers: '1',
    showUserDidNotAccessActivity: '1',
    showUsersWhoHaveNeverAccessed: '1',
  });
  const [company] = (await ask(`${place}/groups`)).body;
  const passed = everybody.filter(({ Status }: Row) => Status === 'Aprovado').length;
  // The service rounds its percentages, so the comparison allows a difference of less than 0.05.
  expect(company.percentage_of_approved).toBeCloseTo((100 * passed) / everybody.length, 1);
  // Some people belong directly to the company's top group. The list has a row for them beside the groups
  // below it.
  const below = (await ask(`${place}/groups`, { groupId: company.group_id })).body as Row[];
  const people = await Promise.all(
    below.map(async ({ group_id }) => (await ask(`${place}/groups/${group_id}/users`)).body as Row[]),
  );
  // Sorting keeps duplicates, so a person who is listed under two groups makes this fail just as a
  // missing person does.
  expect(
    people
      .flat()
      .map(({ login }) => login)
      .sort(),
  ).toEqual(everybody.map(({ Login }: Row) => Login).sort());
});
