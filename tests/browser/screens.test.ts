import type { Request } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { isMeantFor, mayOpen } from '~/data/screenRights';
import { findByLogin } from '../../sandbox/world/people';
import { permissionsOf } from '../../sandbox/world/rights';
import {
  COMMANDS,
  type IDS,
  isSettled,
  openAdministration,
  startAdministration,
} from './administrationScreens';
import type { Application } from './application';

let application: Application;
beforeAll(async () => {
  application = await startAdministration();
});
afterAll(() => application.stop());
// Ends simulated failures that a failed test has left behind.
afterEach(() => application.sandbox.faults.clear());

// The stand-in back end answers with 403 if a screen sends a request that the person's permissions don't
// allow.
test.each<[login: string, others?: Partial<typeof IDS>]>([
  ['paulo'],
  ['rita'],
  ['otavio'],
  // Lia and Vítor manage only some groups, so they need a group and a person that they may open.
  ['lia', { groupId: 12 }],
  ['vitor', { userId: 103 }],
])('%s can use every page that is offered to them', async (login, others) => {
  const instance = application.sandbox.world.instances[0]!;
  const person = findByLogin(instance, login)!;
  const permissions = permissionsOf(instance, person);
  const offered = COMMANDS.filter((command) => mayOpen(permissions, command) && isMeantFor(command, {}));
  const { page, open } = await openAdministration(application, login, offered[0], others);
  const refused: string[] = [];
  page.on('response', (answer) => {
    if (answer.status() === 403) refused.push(`${answer.request().method()} ${answer.url()}`);
  });
  for (const command of offered) {
    await open(command);
    for (const tab of await page.locator('.EditorModal').getByRole('tab').all()) {
      await tab.click();
      await isSettled(page);
    }
  }
  expect(refused).toEqual([]);
});

test('a screen whose first loads have failed offers another try', async () => {
  const { page, open } = await openAdministration(application);
  const { faults } = application.sandbox;
  const again = page.locator('.EditorModal').getByRole('button', { name: 'Tentar de novo' });
  /** Addresses whose last response was an error. Some screens repeat failed requests themselves. */
  const failed = new Set<string>();
  /** Requests that still wait for a response. */
  const asked = new Set<Request>();
  page.on('request', (request) => asked.add(request));
  page.on('requestfailed', (request) => asked.delete(request));
  page.on('requestfinished', (request) => asked.delete(request));
  page.on('response', (answer) => {
    if (answer.status() === 500) failed.add(answer.url());
    else failed.delete(answer.url());
  });
  const stuck: string[] = [];
  for (const command of COMMANDS) {
    // Wait for the requests of the previous screen.
    await expect.poll(() => asked.size).toBe(0);
    failed.clear();
    faults.add({ on: 'GET /api/*', status: 500, times: 99 });
    await open(command);
    faults.clear();
    await expect
      .poll(async () => failed.size === 0 || (await again.count()) > 0)
      .toBe(true)
      .catch(() => stuck.push(`${command}: ${[...failed].join()}`));
    while (await again.count()) {
      await again.first().click();
      await isSettled(page);
    }
  }
  expect(stuck).toEqual([]);
}, 300_000);
