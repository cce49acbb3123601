/*
 * Covers how administrators change colours, texts, themes and menus, and what learners then see. A
 * test usually changes something in the editors, checks the sandbox's data for what was stored,
 * and opens a second page as a learner to see the effect. The sandbox is reset before each test
 * and the administrator's language set to English, which the English button names rely on. The
 * last test checks a property of the page's styles that other scripts depend on.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { zip } from '../../sandbox/kit/zip';
import { findByLogin } from '../../sandbox/world/people';
import { findSetting } from '../../sandbox/world/settings';
import { findEnvironment } from '../../sandbox/world/standings';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => {
  application.sandbox.reset();
  // This has to follow the reset, which would otherwise undo it.
  findByLogin(aurora(), 'marina')!.language_id = 'en-US';
});

/**
 * Looks the company up at each call, so that no test holds on to an object from before a reset.
 */
const aurora = () => application.sandbox.world.instances[0]!;

async function openAdministration(): Promise<Page> {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Turn on the administration area' }).click();
  return page;
}

/**
 * Changing the hash moves to another page without loading the document again, so the state of the
 * running application is kept.
 */
const goTo = (page: Page, address: string) =>
  page.evaluate((hash) => {
    window.location.hash = hash;
  }, address);
const confirm = (page: Page) => page.getByTestId('Modal__BtnConfirm').click();
/**
 * Gives no boolean: the promise settles once the editor has left the page, and fails if it stays.
 */
const isClosed = (page: Page) => page.locator('.EditorModal').waitFor({ state: 'detached' });
/** Fields only accept text after they have the focus. */
async function write(field: Locator, text: string) {
  await field.click();
  await field.fill(text);
}
/**
 * Reads the colour in force on the root element, whichever style sheet or script has set it.
 */
const strongest = (page: Page) =>
  page.evaluate(() => getComputedStyle(document.documentElement).getPropertyValue('--color-1'));

test('learners see a company’s new colour and its word for "save", each in their own language', async () => {
  const page = await openAdministration();
  await goTo(page, '#/home/profile?editor=instance/manageColors/edit');
  // The colour is typed without `#`, and is expected with it once it applies.
  await write(page.getByRole('textbox', { name: 'Color 1' }), '2255aa');
  application.sandbox.faults.add({ on: 'PUT /api/*/infos/instanceColors', status: 500 });
  await confirm(page);
  await page.locator('.NotificationItem--error').waitFor();
  // After the failure the editor must still be open with the colour in it, since it is confirmed
  // again without typing.
  await confirm(page);
  await expect.poll(() => strongest(page)).toBe('#2255aa');

  // Sets the languages directly, so that Spanish is certain to be one that the administrator adds.
  aurora().languages = ['pt-BR', 'en-US'];
  await goTo(page, '#/home/profile?editor=language/all');
  await page.getByRole('checkbox', { name: /Spanish/ }).check();
  await page.getByTestId('languageList').getByRole('button', { name: 'save' }).click();
  await isClosed(page);
  expect(aurora().languages).toContain('es-ES');

  await goTo(page, '#/home/profile?editor=otherconfigs/all');
  await page.locator('.OtherConfigList').getByText('Edit labels').click();
  await page.locator('.TextEditing').waitFor();
  // While administrators edit texts, a click on a text opens its editor, and must not open the environment.
  await goTo(page, '#/menu');
  await page.getByText('Access', { exact: true }).first().click();
  await page.getByRole('textbox', { name: /^Text/ }).waitFor();
  // The question about unsaved changes must still work while administrators edit texts: a click on its
  // buttons answers the question.
  await goTo(page, '#/menu?editor=group/add');
  const name = page.getByRole('textbox', { name: /^Group name/ });
  await name.focus();
  await page.keyboard.type('Baristas');
  // "Cancel" comes first and must keep the form: the second round finds "Baristas" still there
  // before it answers "Confirm".
  for (const answer of ['Cancel', 'Confirm']) {
    expect(await name.inputValue()).toBe('Baristas');
    await page.getByTestId('Modal__BtnConfirm').getByText('Confirm', { exact: true }).click();
    await page.getByRole('alertdialog').getByText(answer, { exact: true }).click();
    await page.getByRole('alertdialog').waitFor({ state: 'detached' });
  }
  await goTo(page, '#/home/profile');
  await page.getByRole('main').getByText('save', { exact: true }).click();
  await write(page.getByRole('textbox', { name: /^Text/ }), 'Keep it');
  await confirm(page);
  // People without a mouse choose the page's texts from a list.
  await page.getByRole('button', { name: 'Find a text' }).press('Enter');
  // Choosing works by typing part of a text: "new passw" must lead to "New password".
  await page.getByRole('combobox', { name: 'Text' }).press('ArrowDown');
  await page.keyboard.type('new passw');
  await page.keyboard.press('Enter');
  await expect.poll(() => page.getByRole('textbox', { name: /^Text/ }).inputValue()).toBe('New password');
  await page.keyboard.press('Escape');
  await page.locator('.TextEditing').getByRole('button', { name: 'Done' }).click();
  await page.getByRole('button', { name: 'Keep it' }).waitFor();
  // Labels are grouped by language. Keeping those that have a text of their own for this key must
  // leave just `en-US`, so rewording in English does not touch the other languages.
  const reworded = Object.entries(aurora().labels).filter(([, texts]) => texts['vyx.all.save']);
  expect(reworded.map(([language]) => language)).toEqual(['en-US']);

  const learner = await application.open('/_sandbox/enter?customerId=aurora&login=emily');
  await goTo(learner, '#/home/profile');
  await learner.getByRole('button', { name: 'Keep it' }).waitFor();
  // "New password" is a built-in text in English, the learner's language.
  await learner.getByLabel('New password').waitFor();
  expect(await strongest(learner)).toBe('#2255aa');
});

test('an environment wears a theme that was just uploaded, with a link of its own in the menu', async () => {
  const page = await openAdministration();
  await goTo(page, '#/competition/201?editor=competition/edit&competitionId=201');
  await page
    .getByRole('dialog')
    .getByRole('tab', { name: /^Appearance/ })
    .click();
  await page.getByRole('button', { name: /^Select Environment theme/ }).click();
  await page.getByRole('button', { name: 'Manage themes' }).click();
  await page.getByTestId('ThemeList__BtnAdd').click();
  await write(page.getByRole('textbox', { name: /^Name/ }), 'Noite de São João');
  // The theme sets a single colour. The learner's page is later checked for exactly this value.
  const sheet = { name: 'theme-vyx.css', bytes: Buffer.from(':root { --color-1: #102030; }') };
  await page.locator('input[type=file]').setInputFiles({
    name: 'tema.zip',
    mimeType: 'application/zip',
    buffer: zip([sheet]),
  });
  await confirm(page);
  // The theme's identifier comes from its name: "Noite de São João" loses its capitals and
  // accents, and its spaces become hyphens.
  await page.getByText('noite-de-sao-joao', { exact: true }).waitFor();
  // Leads from the list of themes back to the environment's editor, where the new theme can now be
  // chosen.
  await page.goBack();
  await page.getByRole('button', { name: /^Select Environment theme/ }).click();
  await page.getByRole('button', { name: /Noite de São João/ }).click();
  await confirm(page);
  const { settings } = findEnvironment(aurora(), '201');
  // Saving goes on after the click, so the stored setting is polled.
  await expect.poll(() => findSetting(settings, 'competition_theme')?.value).toBe('noite-de-sao-joao');

  await goTo(page, '#/competition/201?editor=menuManagement/edit&competitionId=201');
  await page.getByTestId('left_menu__available').getByText('Custom button 2').click();
  // The link leads to a file of the running application itself, so the test needs no other site.
  await write(page.getByRole('textbox', { name: /URL/ }), `${application.address}/config.json`);
  // The button's own dialog lies over the menu editor, so the search for its confirm button is
  // limited to it. The `confirm` after it then saves the menu as a whole.
  await page
    .getByRole('dialog', { name: /Custom/ })
    .getByTestId('Modal__BtnConfirm')
    .click();
  await confirm(page);
  await page.getByTestId('editorMenuManagementForm').waitFor({ state: 'detached' });

  const learner = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await goTo(learner, '#/competition/201');
  await expect.poll(() => strongest(learner)).toBe('#102030');
  const link = learner.locator('.SideMenuCustomMenuItem').last();
  // The link must open a page of its own. Waiting for it starts before the click, so that it is
  // not missed.
  const [opened] = await Promise.all([learner.context().waitForEvent('page'), link.click()]);
  expect(opened.url()).toBe(`${application.address}/config.json`);
});

test('without motion, scripts measure a moved element at its new place, so that notices find a free one', async () => {
  const page = await application.open('/', { reducedMotion: 'reduce' });
  const top = await page.evaluate(() => {
    const element = document.body.appendChild(document.createElement('div'));
    element.style.cssText = 'position: fixed; top: 100px';
    // This first measurement makes the browser lay the element out at 100. Without it there would
    // be no earlier place to move from, and the result would be 0 even with a transition.
    element.getBoundingClientRect();
    element.style.top = '0px';
    // If a transition were running, this would still give a value near 100.
    return element.getBoundingClientRect().top;
  });
  expect(top).toBe(0);
});
