/*
 * Follows one person's account from its creation to its return from the bin. The administrator
 * first makes a group and a required field, then uses both for the new person, who logs in and
 * sees the assigned track. Later steps build on earlier ones: the badge written into the form is
 * what the filter finds, and the filtered list leaves one person to look in as and to delete.
 * Commands open editors through the address's hash, without loading the page again.
 */
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/** Entries in the environment's menu of tracks. */
async function tracksOf(page: Page) {
  // Opens the menu and leaves it open.
  await page.getByRole('button', { name: 'Trilha', exact: true }).click();
  // `allInnerTexts` doesn't wait, so it could return an empty list if no entry were there yet.
  await page.getByRole('menuitem').first().waitFor();
  return page.getByRole('menuitem').allInnerTexts();
}

test('an administrator adds a person, looks in as them, puts them into the bin and restores them', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  const form = page.getByRole('dialog');
  const openTab = (name: string) => form.getByRole('tab', { name }).click();
  // Older notices may still be on the screen, so this looks at the last one.
  const saved = () => page.locator('.NotificationItem--success').last().waitFor();
  const confirm = () => page.getByTestId('Modal__BtnConfirm').first().click();
  /** Fields only accept text after they have the focus. */
  const write = async (field: Locator, text: string) => {
    await field.click();
    await field.fill(text);
  };
  const open = (command: string) =>
    page.evaluate((query) => {
      // Runs in the browser, where the test's variables don't exist, so the command is handed over
      // as an argument.
      window.location.hash = `#/menu?editor=${query}`;
    }, command);
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();

  // Adds a group, and an additional field that people must fill in.
  await open('group/add');
  await write(form.getByLabel(/^Nome do grupo/), 'Loja do Porto');
  await confirm();
  await saved();
  await open('attributesGroups/all');
  await form.getByText('+ campo adicional').click();
  await write(form.getByRole('textbox', { name: /^Nome/ }), 'Crachá');
  await confirm();
  await form.getByText('Crachá').first().waitFor();
  await form.getByRole('button', { name: 'Fechar' }).click();

  await page.getByRole('button', { name: 'Gerenciar' }).click();
  await page.getByRole('button', { name: 'Usuários' }).last().click();
  await page.getByTestId('UserList__BtnAdd').click();
  await write(form.getByLabel(/^Nome/), 'Bia Prado');
  await write(form.getByLabel(/^Login/), 'bia');
  await write(form.getByRole('textbox', { name: /^Senha/ }), 'Grao#2026');
  await openTab('Perfil');
  await form.getByRole('checkbox', { name: 'Loja do Porto' }).click();
  await form.getByRole('checkbox', { name: 'Cafeterias' }).click();
  // One press of the key changes the setting for this track, the only one that the person sees
  // afterwards.
  await form.getByRole('spinbutton', { name: 'Origem e colheita' }).press('ArrowRight');
  await openTab('Campos adicionais');
  await form.getByLabel(/Café preferido/).selectOption('Coado');
  // The value begins with "P-", which the second filter below relies on.
  await write(form.getByLabel(/Crachá/), 'P-17');
  await confirm();
  await form.getByText('Bia Prado', { exact: true }).waitFor();

  const learner = await application.open('/_sandbox/enter?customerId=aurora&login=bia');
  // New people see their profile first.
  await learner.getByRole('heading', { name: 'Meu perfil' }).waitFor();
  await learner.goto(`${application.address}/#/competition/201/track/20101`);
  await learner.getByRole('button', { name: 'Aceito', exact: true }).click();
  // Declines the guided tour.
  await learner.getByRole('button', { name: 'Cancelar' }).click();
  // Compares the whole list, so a further track in the menu would make this fail.
  expect(await tracksOf(learner)).toEqual(['Origem e colheita']);

  // Combines two filters, for an environment and for badges that start with "P-". Only one person meets both.
  const filter = page.locator('.AnalyticsFilterModal');
  const addFilter = page.getByRole('button', { name: 'Adicionar filtro' });
  await addFilter.click();
  await filter.getByLabel('Filtrar por').selectOption('Ambiente');
  await filter.getByRole('checkbox', { name: 'Do grão à xícara' }).click();
  // The filter's dialog is saved with the same button as the editors, so the same helper serves
  // both.
  await confirm();
  await addFilter.click();
  await filter.getByLabel('Filtrar por').selectOption('Crachá');
  await filter.getByLabel('Filtro', { exact: true }).selectOption('Começa com');
  await write(filter.getByLabel('Texto'), 'P-');
  await confirm();
  await form.getByText('Exibindo 1 Registro(s)').waitFor();

  // Waits for the new window from before the click, so that it can't be missed. Both windows share
  // a context and with it the browser's storage.
  const [second] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByRole('button', { name: 'Acessar como este usuário' }).click(),
  ]);
  // Accepts each address after `#/` except those that begin with `login`, so `#/competition/201`
  // passes and `#/login` doesn't.
  await second.waitForURL(/#\/(?!login)/);
  await second.getByText('modo espião').waitFor();
  await second.goto(`${application.address}/#/competition/201/track/20101`);
  // Looking in as the person must show the same tracks as their own login does.
  expect(await tracksOf(second)).toEqual(['Origem e colheita']);
  await page.getByRole('button', { name: 'Encerrar acesso temporário' }).click();
  // The administrator uses another person's account here. Ending this in one window ends it in the other one,
  // too.
  await second.waitForURL(({ hash }) => !hash.includes('/competition/'));
  await second.getByText('Marina Duarte').first().waitFor();
  // The administrator's name is on the screen by now, so a count of 0 isn't just due to a page
  // that is still loading.
  expect(await second.getByText('modo espião').count()).toBe(0);

  await page.getByRole('button', { name: /^Excluir usuário / }).click();
  // The filters are still in place, so the list is empty once the only match is gone.
  await form.getByText(/^Não encontramos usuários/).waitFor();
  await open('bin/all');
  await form.getByRole('button', { name: /^Restaurar item / }).click();
  await page.getByRole('alertdialog').getByRole('button').last().click();
  await form.getByText(/itens na lixeira/).waitFor();
  // The command can carry further parameters, here a search for the login, which finds the
  // restored person.
  await open('user/all&search=bia');
  await form.getByText('Bia Prado', { exact: true }).waitFor();
});
