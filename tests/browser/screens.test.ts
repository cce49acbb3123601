import type { Page, Request } from 'playwright-core';
import { generatePath } from 'react-router';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { isMeantFor, mayOpen } from '~/data/screenRights';
import { HOME_PAGES } from '~/shell/routes/homePages';
import { SECTIONS } from '~/shell/routes/sections';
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
afterEach(() => {
  application.sandbox.faults.clear();
  application.sandbox.nullLists.isOn = false;
});

async function openTabs(page: Page) {
  for (const tab of await page.locator('.EditorModal').getByRole('tab').all()) {
    // A tab may lead to another screen, which has fewer.
    if (await tab.isVisible()) await tab.click();
    await isSettled(page);
  }
}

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
  page.on('response', (response) => {
    if (response.status() === 403) refused.push(`${response.request().method()} ${response.url()}`);
  });
  for (const command of offered) {
    await open(command);
    await openTabs(page);
  }
  expect(refused).toEqual([]);
});

/** Collects the errors that keep parts of a page from being drawn, after the name of the open screen. */
function watchErrors(page: Page) {
  const watched = { screen: '', errors: [] as string[] };
  const note = (text: string) => watched.errors.push(`${watched.screen}: ${text}`);
  page.on('pageerror', (error) => note(String(error)));
  page.on('console', (message) => {
    if (message.type() === 'error' && message.text().includes('Error:')) note(message.text());
  });
  return watched;
}

test('administrators can open every screen although the services send null for lists', async () => {
  application.sandbox.nullLists.isOn = true;
  const { page, open } = await openAdministration(application);
  const watched = watchErrors(page);
  for (const command of COMMANDS) {
    watched.screen = command;
    await open(command);
    await openTabs(page);
  }
  expect(watched.errors).toEqual([]);
});

const LEARNER_IDS = {
  competitionId: '201',
  trackId: '20101',
  roundId: '2010105',
  attemptId: '1',
  gender: 'f',
  operation: 'U',
  genderDescription: 'f',
  blogId: '71',
  externalAppId: '1',
};

test('learners can open every page although the services send null for lists', async () => {
  application.sandbox.nullLists.isOn = true;
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', {
    isAdministrator: true,
  });
  const watched = watchErrors(page);
  const sections = Object.values(SECTIONS).flatMap(({ paths }) => paths);
  const homePages = Object.values(HOME_PAGES).map(({ path }) => `/home${path}`);
  const addresses = sections.map((path) =>
    generatePath<string>(`/competition/:competitionId${path}`, LEARNER_IDS),
  );
  for (const address of ['/home', ...homePages, '/menu', ...addresses]) {
    watched.screen = address;
    await page.goto(`${application.address}/#${address}`);
    await page.reload({ waitUntil: 'networkidle' });
  }
  expect(watched.errors).toEqual([]);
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
  page.on('response', (response) => {
    if (response.status() === 500) failed.add(response.url());
    else failed.delete(response.url());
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
