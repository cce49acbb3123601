/*
 * Checks how rankings are opened, left and refreshed, mostly as one learner of a large company,
 * and a ranking page that belongs to another company. The tests share one application and nothing
 * resets it, so points and time that one test adds remain for the next. Rows arrive in portions,
 * which is why the tests count rows and wait for new ones before they go on.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('learners open groups in the ranking down to their own modules, and go back the same way', async () => {
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=adriana.almeida');
  await page.goto(`${application.address}/#/competition/415`);
  await page.getByRole('link', { name: 'Ranking' }).first().click();
  await page.waitForURL(/\/competition\/415\/leaderboard$/);

  const ranking = page.locator('.Leaderboard');
  // Opens a group from the keyboard: pressing a key on a locator focuses the button first.
  const open = (name: RegExp) => ranking.getByRole('button', { name }).press('Enter');
  await open(/Regionais/);
  await open(/º Sul/);
  await open(/Base Curitiba/);
  const own = ranking.getByRole('button', { name: /Adriana Almeida/ });
  // Loads further portions until the learner's row is there. Positions start at 0, so with 10 rows
  // the wait is for position 10, the eleventh row. Without this wait, the loop would check and
  // click again before the new rows had arrived.
  while (!(await own.isVisible())) {
    const rows = await ranking.locator('.LeaderboardItem').count();
    await ranking.getByRole('button', { name: 'Carregar mais' }).click();
    await ranking.locator('.LeaderboardItem').nth(rows).waitFor();
  }
  await own.click();
  await ranking.getByText('Geada de manhã').waitFor();
  // The page scrolls to the person's details, with the name below the fixed header.
  const name = ranking.getByRole('button', { name: 'Adriana Almeida' });
  await expect.poll(async () => (await name.boundingBox())?.y).toBeGreaterThan(90);

  // Back leads to the same row, far down the list.
  const before = await ranking.locator('.LeaderboardItem').count();
  await page.goBack();
  // Going back must also return the focus to the row that was opened, so that keyboard users
  // continue where they were.
  await expect.poll(() => own.evaluate((row) => row === document.activeElement)).toBe(true);
  // The measures of a rectangle are getters on its prototype, which spreading would skip, so it is
  // turned into a plain object first.
  const { top, bottom, height } = await own.evaluate((row) => ({
    ...row.getBoundingClientRect().toJSON(),
    height: innerHeight,
  }));
  // Together, the two checks mean that the whole row lies within the window.
  expect(top).toBeGreaterThan(0);
  expect(bottom).toBeLessThan(height);
  expect(await ranking.locator('.LeaderboardItem').count()).toBe(before);
  await page.goBack();
  await ranking
    .getByRole('list')
    .getByRole('button', { name: /Base Curitiba/ })
    .waitFor();

  await ranking.getByRole('navigation').getByRole('button', { name: 'Regionais' }).click();
  await ranking.getByRole('button', { name: /º Sul/ }).waitFor();
  expect(await ranking.getByRole('navigation').getByRole('button').allTextContents()).toEqual([
    'Veloz Logística',
    'Regionais',
  ]);
});

test('an updated ranking appears by itself, with as many people as before', async () => {
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=adriana.almeida');
  await page.clock.install();
  await page.goto(`${application.address}/#/competition/415/leaderboard`);
  const ranking = page.locator('.Leaderboard');
  await ranking.getByRole('button', { name: 'Individual' }).click();
  await ranking.locator('.LeaderboardIndividual .LeaderboardItem').first().waitFor();
  await ranking.getByRole('button', { name: 'Carregar mais' }).click();
  await expect.poll(() => ranking.locator('.LeaderboardItem').count()).toBe(20);
  // She is not among the first 20, so finding her in the first row later proves that the list has
  // been renewed.
  expect(await ranking.getByText('Adriana Almeida').count()).toBe(0);

  const { sandbox } = application;
  const veloz = sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
  const adriana = veloz.people.find(({ login }) => login === 'adriana.almeida')!;
  const own = veloz.attempts.filter(({ user_id, ended_at }) => user_id === adriana.user_id && ended_at);
  // The digits before the last four of a module's id are its competition: 2010105 divided by
  // 10,000 and rounded down is 201. The points go to her last finished attempt in competition 415.
  own.findLast(({ round_id }) => Math.floor(round_id / 10_000) === 415)!.points += 1000;
  // Both clocks move by five minutes: the sandbox's for the age of the ranking, and the page's so
  // that its timers come due.
  sandbox.clock.advance(5 * 60_000);
  await page.clock.fastForward(5 * 60_000);
  await ranking.locator('.LeaderboardItem').first().getByText('Adriana Almeida').waitFor();
  expect(await ranking.locator('.LeaderboardItem').count()).toBe(20);
});

test('a company’s own page shows its fifty best, also after a failure', async () => {
  // The fault applies once, so the first load fails and the repeated one succeeds.
  application.sandbox.faults.add({ on: 'GET /customer/zelmor/leaderboard.json', status: 500, times: 1 });
  const page = await application.open('/customer/zelmor/top50.html');
  await page.getByRole('button', { name: 'Tentar de novo' }).click();
  // Waits for the last place before counting, so that a half-filled table is not counted.
  await page.getByRole('rowheader', { name: '50', exact: true }).waitFor();
  expect(await page.getByRole('rowheader').count()).toBe(50);
});
