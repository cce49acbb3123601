import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { COMMANDS, openAdministration, startAdministration } from './administrationScreens';
import type { Application } from './application';

const AXE = readFileSync('node_modules/axe-core/axe.min.js', 'utf8');

/** Fields that change with every save. */
const REWRITTEN = ['last_update', 'last_update_date', 'updated_by', 'file', 'allow_back_button'];

let application: Application;
beforeAll(async () => {
  application = await startAdministration();
});
afterAll(() => application.stop());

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

test('every screen of the administration can be used, and an untouched Confirm changes nothing', async () => {
  const { page, open, unknown } = await openAdministration(application);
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
}, 600_000);
