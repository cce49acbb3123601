/*
 * Drives the administration in a browser as its users would: with the keyboard alone in the first
 * and last tests, with mouse and history in the second. All tests share one application, and its
 * sandbox isn't reset between them, so what one test saves is still there for the next. The tests
 * tell that a step is over by what appears or disappears on the page, and act only then.
 */
import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

/**
 * The path is relative, so the tests have to run from the project's root directory.
 */
const AXE = readFileSync('node_modules/axe-core/axe.min.js', 'utf8');

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/** Accessibility faults in the administration's bar. */
async function barriers(page: Page) {
  // Running the library's source as a script defines axe on the page's window, where the next call
  // picks it up. A function passed to evaluate runs in the page and can't use imports of the test.
  await page.evaluate(AXE);
  return page.evaluate(async () => {
    const { axe } = window as unknown as { axe: typeof import('axe-core') };
    const { violations } = await axe.run('.EditorNavbar');
    // Gives one line for each faulty element, so that a failed comparison with an empty list
    // prints the rule and the start of the element's HTML.
    return violations.flatMap(({ id, nodes }) => nodes.map(({ html }) => `${id}: ${html.slice(0, 160)}`));
  });
}

test('an administrator switches the administration on, moves its bar and leaves it, without a mouse', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  const press = async (name: string) => {
    const button = page.getByRole('button', { name, exact: true }).last();
    await button.focus();
    // Buttons ignore keys for a moment after they receive the focus.
    await page.waitForTimeout(400);
    await button.press('Enter');
  };
  await press('Ativar área administrativa');
  await press('Gerenciar');
  await page.getByRole('button', { name: 'Portal de ajuda' }).waitFor();
  expect(await barriers(page)).toEqual([]);

  await press('Alternar exibição deste menu');
  await page.locator('.EditorNavbar--side').waitFor();
  expect(await barriers(page)).toEqual([]);
  await press('Sair do modo de edição');
  await page.locator('.EditorNavbar').waitFor({ state: 'detached' });
});

test('a list has the same filters and page after its editor was left, cancelled or saved', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  const question = page.getByRole('alertdialog');
  const name = page.getByRole('textbox', { name: 'Nome' });
  const { sandbox } = application;

  await press('Ativar área administrativa');
  const learnersPage = page.url();
  await press('Gerenciar');
  await press('Habilidades');
  await page.getByPlaceholder('Buscar por ID ou nome').click();
  await page.keyboard.type('Torr');
  // The list is filtered some time after the typing. Waiting until a skill that doesn't match has
  // gone makes sure that the next click meets the filtered list.
  await page.getByRole('dialog').getByText('Preparo', { exact: true }).waitFor({ state: 'detached' });
  await page.getByRole('dialog').getByText('Torra', { exact: true }).click();

  await name.click();
  await page.keyboard.press('End');
  await page.keyboard.type(' clara');
  // Goes back twice within one script, before the page can react to the first step. The question
  // must still appear, and cancelling it must keep the editor and its text.
  await page.evaluate(() => {
    history.back();
    history.back();
  });
  await question.getByRole('button', { name: 'Cancelar' }).click();

  // A failed save has to leave the editor open with the typed name, from which the next
  // confirmation saves.
  sandbox.faults.add({ on: 'PUT /api/*/skills/2', status: 500 });
  await press('Confirmar');
  await page.getByText('Não foi possível salvar').waitFor();
  expect(await name.inputValue()).toBe('Torra clara');

  // The second click comes while the first may still be saving. The list must nevertheless return
  // once, with its search text and its single row.
  await page.getByRole('button', { name: 'Confirmar' }).dblclick();
  const row = page.getByRole('dialog').getByText('Torra clara', { exact: true });
  await row.waitFor();
  expect(await page.getByPlaceholder('Buscar por ID ou nome').inputValue()).toBe('Torr');
  expect(await page.locator('tbody tr').count()).toBe(1);

  await row.click();
  await name.click();
  await page.keyboard.press('End');
  await page.keyboard.type(' e fina');
  expect(await name.inputValue()).toBe('Torra clara e fina');
  await page.goBack();
  await question.getByRole('button', { name: 'Confirmar' }).click();
  // Playwright accepts only one match here, so this also fails if the list comes back unfiltered
  // with several rows.
  await page.locator('tbody tr').waitFor();

  await press('Fechar');
  await page.locator('.Modal').waitFor({ state: 'detached' });
  expect(page.url()).toBe(learnersPage);
});

test('a new administrator is shown around once, without a mouse, and again when they ask for it', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=helena', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  const step = page.locator('.GuidedTour__step');
  const goOn = async (title: string) => {
    await step.getByRole('heading', { name: title }).waitFor();
    // The button has another name on the last step of a part, so both names are accepted.
    await step.getByRole('button', { name: /^(Próximo|Concluir)$/ }).press('Enter');
  };
  // Starts listening before the step is confirmed, because the reply could otherwise arrive
  // unnoticed. The reload below must wait for it, or the tour might not continue at its second
  // step.
  const remembered = page.waitForResponse(/onboardingSave.*current=2/);
  await goOn('Trilha');
  await remembered;
  await page.reload();
  for (const title of ['Foto e avatar', 'Pontos e moedas', 'Loja', 'Ranking', 'Etapa concluída!'])
    await goOn(title);
  await step.getByRole('heading', { name: 'Modo de edição' }).waitFor();
  await page.keyboard.press('Escape');
  await step.waitFor({ state: 'detached' });

  await page.getByRole('button', { name: /^Checklist/ }).press('Enter');
  // Goes to whatever has the focus once the checklist is open, so it also checks that the keyboard
  // alone can restart the tour.
  await page.keyboard.press('Enter');
  await goOn('Boas-vindas!');
  expect(page.url()).toMatch(/#\/home$/);
});
