/*
 * Follows a newcomer from the first sign-in to the first modules, and a returning learner from the
 * profile page to a module and back. Both tests share one application but use different customers,
 * so the data of one does not disturb the other.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('a newcomer chooses a password, completes the profile, accepts the terms and begins', async () => {
  const { sandbox } = application;
  const page = await application.open('/#/loginform?customerId=aurora');
  const signIn = async (password: string) => {
    await page.getByTestId('LoginFormAuth__Login').fill('caio');
    await page.getByTestId('LoginFormAuth__Password').fill(password);
    await page.getByTestId('LoginFormAuth__Submit').click();
  };
  await signIn('Aprender#1');
  await page.getByLabel('Digite sua senha atual').fill('Aprender#1');
  await page.getByLabel('Digite sua nova senha').fill('Xicara#2027');
  await page.getByLabel('Confirme sua nova senha').fill('Xicara#2027');
  await page.keyboard.press('Enter');
  await page.getByTestId('LoginFormAuth__Login').waitFor();
  // Changing the password leads back to the form, so the newcomer has to sign in a second time
  // with the new one.
  await signIn('Xicara#2027');

  await page.waitForURL(/#\/home\/profile\?firstAccess=1/);
  await page.getByLabel('CPF').click();
  // Typed key by key like a person would. The field adds dots and a dash to the eleven digits, as
  // the check after the failed save shows.
  await page.keyboard.type('52998224725');
  await page.getByLabel('Café preferido').selectOption('Espresso');
  // The test counts on this fault meeting the first save only: the same button is clicked again
  // and must then lead on to the environment.
  sandbox.faults.add({ on: 'PUT /api/*/users/one/*', status: 500 });
  const save = page.getByRole('button', { name: 'Salvar' });
  await save.click();
  await page.getByText('O que você digitou continua aqui').waitFor();
  expect(await page.getByLabel('CPF').inputValue()).toBe('529.982.247-25');
  await save.click();

  await page.waitForURL(/#\/competition\/201/);
  await page
    .getByRole('dialog', { name: 'Termo de aceite' })
    .getByRole('button', { name: 'Aceito', exact: true })
    .click();
  // The next dialog only opens after the previous one has closed.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Cancelar' }).click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await page.getByRole('button', { name: /Da flor ao fruto/ }).waitFor();
  await page.reload();
  await page.getByRole('button', { name: /Da flor ao fruto/ }).waitFor();
  // Counting does not wait, so the module has to be visible first. No dialog may return after the
  // reload, which shows that the acceptance was kept.
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('the home leads to the next module, looks the same after Back, and shows finished modules', async () => {
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=rafael');
  await page.locator('.HeaderMenu__button[aria-haspopup]').last().click();
  await page.getByRole('menuitem', { name: 'Meu perfil' }).click();
  await page.getByRole('button', { name: 'Obrigatória' }).click();
  await page.getByRole('button', { name: 'Em andamento' }).click();
  const track = page.getByRole('article');
  // Both filters together must leave a single track. The click below relies on that, since it
  // would fail with several matches.
  await expect.poll(() => track.count()).toBe(1);
  await track.getByRole('button', { name: 'Continuar: Antes de sair' }).click();
  await page.getByRole('button', { name: /Rota e paradas/ }).waitFor();

  await page.goBack();
  await track.getByText('57% concluído').waitFor();
  // Still one track after Back, so the two filters were restored. The progress text is awaited
  // first, because an unfinished page could give a wrong count.
  expect(await track.count()).toBe(1);
  await page.getByRole('tab', { name: 'Histórico' }).click();
  await page.getByText('Vistoria em dez pontos').waitFor();
});
