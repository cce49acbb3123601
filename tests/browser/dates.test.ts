/*
 * Checks that a date which the browser can't read stops a module's form, a profile, a report and a
 * filter from using it. To scripts such a field has an empty value, like one left blank, and only
 * its validity tells the two apart, so the tests produce the bad input with the keyboard. They
 * then wait for the message in `told` and, where something is stored, look at the sandbox's world.
 * The sandbox isn't reset between these tests, so what one stores is there for the next.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { accountOf, findByLogin } from '../../sandbox/world/people';
import { findRound } from '../../sandbox/world/rounds';
import { type Application, startApplication } from './application';

const ROUND = 2010201;
const AT_AURORA_SINCE = 102;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/**
 * A function, because `application` isn't set until `beforeAll` has run.
 */
const aurora = () => application.sandbox.world.instances[0]!;
/**
 * `badInput` is true for a date such as 31 April or one with missing parts, and false for an empty
 * field.
 */
const isUnreadable = (field: Locator) => field.evaluate((input: HTMLInputElement) => input.validity.badInput);

/** Changes 31 March to 31 April, which doesn't exist. Browsers differ in the order of day, month and year. */
async function chooseMissingDay(field: Locator) {
  const { keyboard } = field.page();
  // A field for day and time accepts `fill` only with a time, and a plain date field only without
  // one.
  const time = (await field.getAttribute('type')) === 'date' ? '' : 'T08:00';
  // If the month comes first, ArrowUp makes 31 March 31 April at once. If the day comes first, 31
  // turns to 1, and if the year does, it becomes 2028; both exist, so the second round moves one
  // part to the right, to the month.
  for (const part of [0, 1]) {
    // Leaving the field makes the next focus start at its first part again.
    await field.blur();
    await field.fill(`2027-03-31${time}`);
    await field.focus();
    if (part) await keyboard.press('ArrowRight');
    await keyboard.press('ArrowUp');
    if (await isUnreadable(field)) return;
  }
  throw new Error('The browser has accepted every date.');
}

const told = (page: Page) => page.getByText('A data ou a hora está incompleta ou não existe.').first();

/**
 * `editor` goes into the address as it is, so it can carry further parameters after an &.
 */
async function openAdministration(editor: string) {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).last().click();
  await page.goto(`${application.address}/#/menu?editor=${editor}`);
  return page;
}

test('a module keeps its end date until people enter an existing day', async () => {
  const page = await openAdministration(`round/edit&competitionId=201&trackId=20102&roundId=${ROUND}`);
  const { round } = findRound(aurora(), ROUND);
  const before = round.end_date;
  const end = page.getByLabel(/^Data de término/);
  await chooseMissingDay(end);
  await page.getByTestId('Modal__BtnConfirm').click();
  await told(page).waitFor();
  // The field still shows the missing day, so the form has neither cleared it nor stored an empty
  // date.
  expect([await isUnreadable(end), round.end_date]).toEqual([true, before]);

  await end.fill('2027-04-30T08:00');
  await told(page).waitFor({ state: 'detached' });
  await page.getByTestId('Modal__BtnConfirm').click();
  // The form's 2027-04-30T08:00 is stored as 30/04/2027 08:00. The round is looked up at each try,
  // in case saving replaces the object.
  await expect.poll(() => findRound(aurora(), ROUND).round.end_date).toBe('30/04/2027 08:00');
});

test('a profile keeps its date while the new one is incomplete', async () => {
  const account = accountOf(aurora(), findByLogin(aurora(), 'ana')!);
  const stored = [{ attribute_id: AT_AURORA_SINCE, value: '2020-03-02', date: '2020-03-02' }];
  account.attributes = stored;
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.goto(`${application.address}/#/home/profile`);
  const field = page.getByLabel('Na Aurora desde');
  await field.fill('');
  await field.focus();
  // One digit fills a single part and leaves the others blank, which makes the date incomplete.
  await page.keyboard.type('1');
  await page.keyboard.press('Enter');
  await told(page).waitFor();
  expect([await isUnreadable(field), account.attributes]).toEqual([true, stored]);
});

test('a report isn’t run and a filter isn’t saved until their date is an existing day', async () => {
  const page = await openAdministration('report/all');
  await page.getByPlaceholder(/^Buscar por nome/).fill('andamento dos modulos');
  await page
    .getByRole('button', { name: /^Visualizar/ })
    .first()
    .click();
  await page.getByLabel('Período').selectOption('custom');
  await chooseMissingDay(page.getByLabel('Data inicial'));
  // Moves the focus away, since the message is expected once the field is left.
  await page.getByLabel('Data final').focus();
  await told(page).waitFor();
  await page.getByRole('button', { name: 'Visualizar', exact: true }).click();
  await page.locator('.NotificationItem--error').waitFor();
  // A report that runs would add a job. As nothing is reset here, this also needs the earlier
  // tests to have started none.
  expect(application.sandbox.world.jobs).toEqual([]);

  await page.evaluate(() => {
    window.location.hash = '#/menu?editor=user/all';
  });
  await page.getByRole('button', { name: 'Adicionar filtro' }).click();
  await page.getByRole('combobox', { name: 'Filtrar por' }).selectOption({ label: 'Na Aurora desde' });
  const dialog = page.getByRole('dialog', { name: 'Adicionar filtro' });
  await dialog.getByRole('combobox').last().selectOption('equal_to');
  await chooseMissingDay(dialog.locator('#start_value'));
  await page.keyboard.press('Shift+Tab');
  await dialog.getByTestId('Modal__BtnConfirm').click();
  await told(page).waitFor();
});
