import type { Locator } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('somebody whom an administrator adds signs in, and finds the one track that was chosen', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  const form = page.getByRole('dialog');
  const openTab = (name: string) => form.getByRole('tab', { name }).click();
  /** Fields can be written in once they have the focus. */
  const write = async (field: Locator, text: string) => {
    await field.click();
    await field.fill(text);
  };
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  await page.getByRole('button', { name: 'Gerenciar' }).click();
  await page.getByRole('button', { name: 'Usuários' }).last().click();
  await page.getByTestId('UserList__BtnAdd').click();

  await write(form.getByLabel(/^Nome/), 'Bia Prado');
  await write(form.getByLabel(/^Login/), 'bia');
  await write(form.getByRole('textbox', { name: /^Senha/ }), 'Grao#2026');
  await openTab('Perfil');
  await form.getByRole('checkbox', { name: 'Cafeterias' }).click();
  await form.getByRole('spinbutton', { name: 'Origem e colheita' }).press('ArrowRight');
  await openTab('Campos adicionais');
  await form.getByLabel(/Café preferido/).selectOption('Coado');
  await page.getByTestId('Modal__BtnConfirm').click();
  await form.getByText('Bia Prado', { exact: true }).waitFor();

  const learner = await application.open('/_sandbox/enter?customerId=aurora&login=bia');
  // The first time begins with the own profile.
  await learner.getByRole('heading', { name: 'Meu perfil' }).waitFor();
  await learner.goto(`${application.address}/#/competition/201/track/20101`);
  await learner.getByRole('button', { name: 'Aceito', exact: true }).click();
  // No guided tour now.
  await learner.getByRole('button', { name: 'Cancelar' }).click();
  await learner.getByRole('button', { name: 'Trilha', exact: true }).click();
  await learner.getByRole('menuitem').first().waitFor();
  expect(await learner.getByRole('menuitem').allInnerTexts()).toEqual(['Origem e colheita']);
});
