/*
 * Tries the controls of the catalogue in a real browser, served by a Vite server that belongs to
 * this run. Part of the tests look for accessibility faults with axe, in each section and with its
 * menus and dialogs open; the others use the keyboard, scroll, type or press the mouse and check
 * what the page does. All share one page, and openSection gives each test a fresh document in it,
 * so it has to come first.
 */
import { readFileSync } from 'node:fs';
import { type Browser, chromium, type Page } from 'playwright-core';
import { createServer, type ViteDevServer } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findBrowser } from '../../scripts/browser.mjs';

/**
 * Read as text, because it runs in the page and not here. The path is relative, so the tests must
 * be started from the project's folder.
 */
const AXE = readFileSync('node_modules/axe-core/axe.min.js', 'utf8');
const SECTIONS = [
  'Buttons',
  'Dialogs',
  'Form',
  'Inputs',
  'Menus',
  'Messages',
  'Pickers',
  'RichText',
  'Status',
  'Table',
  'Tree',
];

let server: ViteDevServer;
let browser: Browser;
let page: Page;

beforeAll(async () => {
  // Port 0 lets the system pick a free one, so a server that is already running isn't in the way.
  // Without hot replacement, a file saved meanwhile doesn't change the page under a test.
  server = await createServer({ server: { port: 0, hmr: false }, logLevel: 'error' });
  await server.listen();
  browser = await chromium.launch({ executablePath: findBrowser() });
  page = await browser.newPage({ locale: 'pt-BR', reducedMotion: 'reduce' });
  // Vite transforms modules when they are first asked for, so the first section may take long. It
  // is opened here already, outside the tests.
  page.setDefaultTimeout(60_000);
  await openSection('Buttons');
});
afterAll(async () => {
  await browser.close();
  await server.close();
});

/** Opens a section of the catalogue on a new page. */
async function openSection(name: string) {
  // Going from one # address to another keeps the document and all its state. The blank page in
  // between forces a new one.
  await page.goto('about:blank');
  await page.goto(`${server.resolvedUrls?.local[0]}catalogue/#/${name}`);
  await page.locator('.Case').first().waitFor();
}

const focused = () => page.evaluate(() => document.activeElement?.textContent?.trim());

/** Accessibility faults in the current page. */
async function barriers() {
  // Needed each time, because a new document no longer has axe.
  await page.evaluate(AXE);
  return page.evaluate(async () => {
    const { axe } = window as unknown as { axe: typeof import('axe-core') };
    const { violations } = await axe.run(document);
    // Gives one line for each element at fault, with the rule's id and the start of its HTML, so
    // that a failed comparison with [] tells what to look at.
    return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html.slice(0, 160)}`));
  });
}

test.each(SECTIONS)('the section %s has no accessibility faults', async (name) => {
  await openSection(name);
  expect(await barriers()).toEqual([]);
});

/** Presses a button with the keyboard. */
async function open(name: string | RegExp) {
  // Focus and Enter instead of a click, so that each use also proves that the button works from
  // the keyboard.
  await page.getByRole('button', { name, exact: true }).first().focus();
  await page.keyboard.press('Enter');
}

test.each<[string, string | RegExp, string]>([
  ['Dialogs', 'Ask', 'alertdialog'],
  ['Dialogs', 'Steps', 'dialog'],
  ['Menus', 'Ações', 'menu'],
  ['Menus', 'Ajuda', 'tooltip'],
  ['Pickers', 'Escolher cor Cor principal', 'slider'],
  ['Pickers', 'Gerenciar Categoria', 'dialog'],
  ['Table', 'Filtro', 'textbox'],
  ['Tree', 'Buscar', 'searchbox'],
  ['RichText', 'Inserir link', 'textbox'],
])('the section %s with "%s" open has no accessibility faults', async (section, name, role) => {
  await openSection(section);
  await open(name);
  // The cast only satisfies the type. The role from the table above is what is looked for.
  await page
    .getByRole(role as 'dialog')
    .first()
    .waitFor();
  expect(await barriers()).toEqual([]);
});

test('a dialog covers the whole window, lists in it cover the dialog, and notices cover both', async () => {
  await openSection('Dialogs');
  await open('Pickers');
  const dialog = page.getByRole('dialog');
  const window = page.viewportSize();
  // With a window of 1280 by 720, the box must be x 0, y 0, width 1280 and height 720. A dialog
  // that leaves a margin, or that is placed inside a scrolled part, fails.
  expect(await page.locator('.Modal').boundingBox()).toEqual({ x: 0, y: 0, ...window });

  await dialog.getByRole('combobox', { name: 'Grupos' }).focus();
  await page.keyboard.press('ArrowDown');
  await dialog.getByRole('option', { name: 'Comercial' }).click();
  expect(await barriers()).toEqual([]);
  // Escape may close the list alone. That the dialog is still there is checked at the end.
  await page.keyboard.press('Escape');
  expect(await dialog.getByRole('listbox').count()).toBe(0);

  await open('Confirmar');
  // Playwright only clicks what isn't covered by something else, so this click succeeds only if
  // the notice lies above the dialog. Closing the notice must not close the dialog either.
  await page.locator('.NotificationItem__close').click();
  await page.locator('.NotificationItem').waitFor({ state: 'detached' });
  expect(await dialog.count()).toBe(1);
});

test('a dialog holds the focus, closes with Escape and gives the focus back', async () => {
  await openSection('Dialogs');
  await page.getByRole('button', { name: 'Form', exact: true }).focus();
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog');
  await dialog.waitFor();
  // The focus is checked after every press, since it could leave the dialog for a moment and come
  // back.
  for (let press = 0; press < 12; press++) {
    await page.keyboard.press('Tab');
    expect(await dialog.evaluate((element) => element.contains(document.activeElement))).toBe(true);
  }
  await page.keyboard.press('Escape');
  await dialog.waitFor({ state: 'detached' });
  expect(await focused()).toBe('Form');
});

test('arrow keys change the tab', async () => {
  await openSection('Menus');
  await page.getByRole('tab', { name: 'Geral' }).first().focus();
  await page.keyboard.press('ArrowRight');
  // With Enter, the check holds whether the arrow already chooses the tab or only moves the focus
  // to it.
  await page.keyboard.press('Enter');
  expect(
    await page
      .getByRole('tab', { name: /Atividades/ })
      .first()
      .getAttribute('aria-selected'),
  ).toBe('true');
});

test('an arrow leads to the tabs for which there is no room, and goes once the last one shows', async () => {
  await openSection('Menus');
  const tabs = page.locator('.Case', { hasText: 'Tabs without room' });
  const right = tabs.locator('.ButtonGroup__chevron-right');
  const last = tabs.getByRole('tab').last();
  const isInSight = () =>
    last.evaluate((tab) => {
      const row = tab.parentElement!.getBoundingClientRect();
      // One pixel of tolerance for fractions: in a row that ends at 600, a tab that ends at 600.5
      // is in sight, and one that ends at 640 isn't.
      return tab.getBoundingClientRect().right <= row.right + 1;
    });
  expect(await isInSight()).toBe(false);
  await right.click();
  await expect
    .poll(async () => {
      // A normal click would wait for an arrow that has just been hidden. Sending the event
      // directly lets the loop go on until the arrow is gone.
      await right.dispatchEvent('click');
      return right.isVisible();
    })
    .toBe(false);
  expect(await isInSight()).toBe(true);
  expect(await tabs.locator('.ButtonGroup__chevron-left').isVisible()).toBe(true);
});

test('an option is found by typing and chosen with Enter', async () => {
  await openSection('Pickers');
  const picker = page.locator('input#groups');
  await picker.focus();
  await page.keyboard.type('Grupo 77');
  // The list must be filtered before the arrow key, or the key would move through the unfiltered
  // options. The exact name keeps out longer ones that contain it.
  await page.getByRole('option', { name: 'Grupo 77', exact: true }).waitFor();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await page.locator('.Case').first().getByText('Grupo 77', { exact: true }).waitFor();
});

test('a table is sorted and its rows are selected without a mouse', async () => {
  await openSection('Table');
  const table = page.getByRole('table').first();
  await table
    .getByRole('columnheader', { name: /Pontos/ })
    .getByRole('button')
    .first()
    .focus();
  await page.keyboard.press('Enter');
  await expect
    .poll(() => table.getByRole('columnheader', { name: /Pontos/ }).getAttribute('aria-sort'))
    .toBeTruthy();
  // Row 0 holds the column headers, so 1 is the first row of data.
  const row = table.getByRole('row').nth(1).getByRole('checkbox');
  await row.focus();
  await page.keyboard.press('Space');
  expect(await row.isChecked()).toBe(true);
});

test('a table draws only the rows in sight, and the one being typed in', async () => {
  await openSection('Table');
  const rows = page.getByTestId('Noted__TableRow');
  const note = page.locator('#note-2');
  // This row has to outlive the scrolling below, because what is typed in it would be lost if the
  // table removed it.
  await note.click();
  await note.fill('Ligar de volta');
  await page.locator('.Case').last().scrollIntoViewIfNeeded();
  // Once row 60 is there, the table has drawn its new part. Only then do the two checks mean
  // anything.
  await rows.filter({ hasText: /^60/ }).waitFor();
  expect(await note.inputValue()).toBe('Ligar de volta');
  expect(await rows.count()).toBeLessThan(40);
});

test('a tree opens, closes and moves with the arrows', async () => {
  await openSection('Tree');
  const group = page.getByRole('treeitem', { name: /Aurora Varejo/ }).first();
  await group.focus();
  const isOpen = () => group.getAttribute('aria-expanded');
  const before = await isOpen();
  // Works from either state: an open group is closed with the left arrow, a closed one opened with
  // the right arrow.
  await page.keyboard.press(before === 'true' ? 'ArrowLeft' : 'ArrowRight');
  expect(await isOpen()).not.toBe(before);
});

test('a tree of thousands draws what is in sight, and the keys reach all of it', async () => {
  await openSection('Tree');
  const tree = page.getByRole('tree', { name: 'Equipes' });
  const nodes = tree.getByRole('treeitem');
  await nodes.first().focus();
  await page.keyboard.press('End');
  const last = tree.getByRole('treeitem', { name: 'Equipe 2000' });
  // The last node isn't drawn at first. It has to be drawn before it can take the focus, so the
  // test asks repeatedly.
  await expect.poll(() => last.evaluate((node) => node === document.activeElement)).toBe(true);
  await page.keyboard.press('ArrowLeft');
  await page.keyboard.press('Space');
  expect(await last.getByRole('checkbox').isChecked()).toBe(true);
  // Still under 60 after the jump to the end, so nodes that are out of sight aren't kept.
  expect(await nodes.count()).toBeLessThan(60);
});

test('bold pressed again ends at the caret, and what was typed stays bold', async () => {
  await openSection('RichText');
  const text = page.locator('[contenteditable=true]').first();
  await text.click();
  // Selects the text that is there, so that the first letters typed replace it.
  await page.keyboard.press('Control+A');
  const bold = page.getByRole('button', { name: 'Negrito' }).first();
  await page.keyboard.type('um ');
  await bold.click();
  await page.keyboard.type('dois');
  // The click must leave the caret in the text, as the keyboard types wherever the focus is. Of
  // "um dois três" only "dois" may be bold, and a second or empty bold element would also fail the
  // comparison.
  await bold.click();
  await page.keyboard.type(' três');
  expect(await text.locator('b').allInnerTexts()).toEqual(['dois']);
});

test('typing in a form with a hundred fields isn’t delayed', async () => {
  await openSection('Form');
  await page.locator('[name="people.5.name"]').click();
  // The observer has to run before the first key. It keeps its list on the window, where the test
  // picks it up after typing.
  await page.evaluate(() => {
    const tasks: number[] = [];
    new PerformanceObserver((list) => {
      for (const { duration } of list.getEntries()) tasks.push(duration);
    }).observe({ type: 'longtask' });
    Object.assign(window, { tasks });
  });
  await page.keyboard.type('Uma frase comum, sem pressa', { delay: 20 });
  expect(await page.locator('[name="people.5.name"]').inputValue()).toBe('Uma frase comum, sem pressa');
  // The browser reports tasks above 50 ms. A busy machine may take a little longer.
  const longest = await page.evaluate(() => Math.max(0, ...(window as unknown as { tasks: number[] }).tasks));
  // The longest task is 0 if the browser reported none.
  expect(longest).toBeLessThan(150);
});

test('a switch stays under the pointer while a field that was left reports its error', async () => {
  // On a page that is scrolled, the browser itself may keep the switch in its place.
  await page.setViewportSize({ width: 1280, height: 1600 });
  await openSection('Form');
  // Emptying the field makes it invalid, but the error is only reported once the field loses the
  // focus.
  await page.locator('[name="people.0.name"]').click();
  await page.keyboard.press('Control+A');
  await page.keyboard.press('Delete');
  const toggle = page.getByRole('switch', { name: 'Participa do ranking' }).first();
  const wasOn = await toggle.isChecked();
  await toggle.hover();
  // Pressing the button takes the focus from the field, so its message appears while the button is
  // held. If that moved the switch away, the release would land elsewhere and the browser would
  // send the switch no click.
  await page.mouse.down();
  // People hold the button longer than the field needs for its check.
  await page.waitForTimeout(300);
  await page.mouse.up();
  await page.getByTestId('MessageAlert__ValidationError').waitFor();
  expect(await toggle.isChecked()).toBe(!wasOn);
});
