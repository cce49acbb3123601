/*
 * Checks going back and closing dialogs after the browser's history has filled up. `visitPages`
 * first pushes more entries than a browser keeps, so the application cannot rely on the history's
 * length or on early entries still being there. Each test then opens something and leaves it
 * again, and compares where it ends up.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

/** Browsers keep about 50 pages in their history; this visits more. */
async function visitPages(page: Page) {
  await page.evaluate(async () => {
    for (let visit = 0; visit < 60; visit += 1) {
      // Odd visits go to the store and even ones to the achievements, so each changes the address.
      // The last, number 59, ends at the store, whose items are awaited below.
      window.location.hash = `/competition/201/${visit % 2 ? 'store' : 'achievements'}`;
      // The pause lets the page handle one address before the next replaces it.
      await new Promise((resolve) => setTimeout(resolve, 20));
    }
  });
  await page.locator('.ItemStoreItem').first().waitFor();
}

test('after 60 pages, a saved editor closes, and the next new record is a separate one', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  const name = page.getByRole('textbox', { name: 'Nome' });
  await press('Ativar área administrativa');
  await visitPages(page);
  // Only the hash differs, so the document stays loaded and its long history is kept. Closing the
  // list must lead back to this page.
  await page.goto(new URL('#/home', page.url()).href);
  await press('Gerenciar');
  await press('Habilidades');
  for (const skill of ['Torra', 'Preparo']) {
    await page.getByRole('dialog').getByText(skill, { exact: true }).click();
    // The field may appear before its value does. For the second skill, this also shows that the
    // first one's text is gone.
    await expect.poll(() => name.inputValue()).toBe(skill);
    await name.click();
    await name.fill(`${skill} clara`);
    await press('Confirmar');
    await page.getByRole('dialog').getByText(`${skill} clara`, { exact: true }).waitFor();
    // Saving must close the editor and leave the list open, as the next skill is chosen there.
    await name.waitFor({ state: 'detached' });
  }
  await press('Fechar');
  await page.waitForURL(/#\/home$/);
  await page.context().close();
});

test('after 60 pages Back closes a dialog, and a page’s own way back leads to the page before', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await visitPages(page);
  await page.locator('.ItemStoreItem').first().click();
  await page.getByRole('dialog').waitFor();
  await page.evaluate(() => history.back());
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // Going back one step must take away the dialog alone, not the store below it.
  expect(page.url()).toMatch(/\/store$/);

  await page.getByRole('link', { name: 'Blog' }).first().click();
  await page.getByText('Voltar').click();
  await page.waitForURL(/\/store$/);
  await page.context().close();
});
