import { readFileSync } from 'node:fs';
import type { Page, Request } from 'playwright-core';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { screens } from '~/admin/screens';
import type { EditorCommand } from '~/data/editorCommands';
import { isMeantFor, mayOpen } from '~/data/screenRights';
import { findByLogin } from '../../sandbox/world/people';
import { permissionsOf } from '../../sandbox/world/rights';
import { type Application, startApplication } from './application';

const AXE = readFileSync('node_modules/axe-core/axe.min.js', 'utf8');
const COMMANDS = Object.keys(screens) as EditorCommand[];

/** Parameters of the screens' addresses, with ids of the demo company. */
const IDS = {
  competitionId: 201,
  chartId: 'chart2',
  labelId: 'vyx.all.save',
  themeId: 'mata',
  trackId: 20101,
  activityId: 31001,
  activityTypeId: 'multipla_escolha',
  roundId: 2010105,
  reportId: 12,
  skillId: 1,
  certificateId: 1,
  achievementId: 1,
  userId: 101,
  notificationId: 102,
  typeMessage: 'email',
  targetAudienceId: 1,
  profileAdminId: 6,
  custom_group_ranking_id: 1,
  recertificationId: 1,
  groupId: 11,
  attributeGroupId: 1,
  attributeId: 101,
  postId: 71,
  complementaryMaterialId: 2,
  categoryId: 1,
  /** category in which a new additional field is created */
  id: 1,
};

/** Fields that change with every save. */
const REWRITTEN = ['last_update', 'last_update_date', 'updated_by', 'file', 'allow_back_button'];

/** Address of a screen. New records have no id yet. */
function addressOf(command: string, others: Partial<typeof IDS>) {
  const own = `${command.split('/')[0]?.replace('V2', '')}Id`;
  const ids = Object.entries({ ...IDS, ...others }).filter(
    ([name]) => !command.endsWith('/add') || name !== own,
  );
  return `?editor=${command}${ids.map(([name, id]) => `&${name}=${id}`).join('')}`;
}

let application: Application;
beforeAll(async () => {
  application = await startApplication();
  // Two screens are only for default users and for people who approve authenticator apps, so make Marina
  // both.
  const { instances } = application.sandbox.world;
  const marina = findByLogin(instances[0]!, 'marina')!;
  marina.is_default = true;
  instances[0]!.settings.push({
    setting_id: 'enable_two_factor_authentication_admins',
    enabled: true,
    value: marina.email!,
  });
});
afterAll(() => application.stop());
// Ends simulated failures that a failed test has left behind.
afterEach(() => application.sandbox.faults.clear());

async function openAdministration(login = 'marina', first = 'skill/all', others: Partial<typeof IDS> = {}) {
  const page = await application.open(`/_sandbox/enter?customerId=aurora&login=${login}`, {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  const unknown: string[] = [];
  page.on('response', (answer) => {
    if (answer.status() === 501) unknown.push(`${answer.request().method()} ${answer.url()}`);
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  const open = async (command: string) => {
    await page.evaluate(
      (query) => {
        window.location.hash = `#/menu${query}`;
      },
      addressOf(command, others),
    );
    await page.locator(`.Modal__${command.replaceAll('/', '-')}`).waitFor();
    await isSettled(page);
  };
  // Loads the administrator's permissions before the test continues.
  await open(first);
  return { page, open, unknown };
}

const isSettled = (page: Page) =>
  page.waitForFunction(
    () => !document.querySelector('.Modal .Spinner') && document.querySelector('.Modal__body > *'),
  );

/** Accessibility faults in the open screen, including controls without a text. */
async function barriers(page: Page) {
  await page.evaluate(AXE);
  return page.evaluate(async () => {
    const { axe } = window as unknown as { axe: typeof import('axe-core') };
    const { violations } = await axe.run('.EditorModal');
    return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html.slice(0, 200)}`));
  });
}

/** Lists the fields whose value has changed. Fields without an earlier value are ignored. */
function changes(before: unknown, after: unknown, path = ''): string[] {
  if (before === null || typeof before !== 'object')
    return before === after ? [] : [`${path}: ${before} → ${after}`];
  return Object.entries(before).flatMap(([key, value]) =>
    REWRITTEN.includes(key)
      ? []
      : changes(value, (after as Record<string, unknown> | null)?.[key], `${path}/${key}`),
  );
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
])('%s can use all that is offered to them', async (login, others) => {
  const instance = application.sandbox.world.instances[0]!;
  const person = findByLogin(instance, login)!;
  const permissions = permissionsOf(instance, person);
  const offered = COMMANDS.filter((command) => mayOpen(permissions, command) && isMeantFor(command, {}));
  const { page, open } = await openAdministration(login, offered[0], others);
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
  const { page, open } = await openAdministration();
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

test('every screen of the administration can be used, and an untouched Confirm changes nothing', async () => {
  const { page, open, unknown } = await openAdministration();
  const found: Record<string, string[]> = {};
  let saidAt = 0;
  for (const command of COMMANDS) {
    await open(command);
    found[command] = await barriers(page);
    const confirm = page.getByTestId('Modal__BtnConfirm');
    // Skips screens for new records, and themes, which need a new file for each save.
    if (command.endsWith('/add') || command === 'theme/edit' || !(await confirm.count())) continue;
    const before = structuredClone(application.sandbox.world.instances[0]);
    // The application doesn't repeat a notification within a second.
    await page.waitForTimeout(Math.max(0, saidAt + 1000 - Date.now()));
    // Wait for the notification while clicking, because it may disappear soon on a busy machine.
    const isSaved = page.locator('.NotificationItem--success').last().waitFor();
    await Promise.all([isSaved, confirm.click()]);
    saidAt = Date.now();
    found[command].push(...changes(before, application.sandbox.world.instances[0]));
    // Close notifications by script. A real click might hit the element below a fading notification.
    await page.locator('.NotificationItem button').evaluateAll((buttons) => {
      for (const button of buttons) (button as HTMLElement).click();
    });
    await page.locator('.NotificationItem').first().waitFor({ state: 'detached' });
  }
  expect([found, unknown]).toEqual([Object.fromEntries(COMMANDS.map((command) => [command, []])), []]);
}, 300_000);
