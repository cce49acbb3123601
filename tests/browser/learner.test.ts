import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('a learner opens an environment, is told why a module waits, and challenges a colleague', async () => {
  const page = await application.open('/#/loginform?customerId=aurora');
  await page.getByTestId('LoginFormAuth__Login').fill('ana');
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();

  await page.locator('.BlockCompetitionItem', { hasText: 'Do grão à xícara' }).click();
  await page.getByRole('button', { name: /Da flor ao fruto/ }).waitFor();
  expect(page.url()).toContain('/competition/201/track/');

  await page.goto(`${application.address}/#/competition/201/track/20102`);
  await page.getByRole('button', { name: /Sozinho no torrador/ }).click();
  const reason = page.getByRole('alertdialog');
  await reason.getByText('é necessário concluir antes').waitFor();
  await reason.getByRole('button').click();
  await page.waitForURL(/\/track\//);

  await page.getByRole('button', { name: /Duelo de torradores/ }).click();
  await page.getByText('Desafiar um colega').click();
  await page.getByPlaceholder('Digite o nome de um colega').pressSequentially('dav');
  await page.getByRole('option', { name: /Davi/ }).click();
  await page.getByText('Enviar desafio').click();
  await page.getByText('Desafio enviado com sucesso!').waitFor();
  await page.getByText('Iniciar módulo').click();
  await page.waitForURL(/\/competition\/201\/round\/2010205\/\d+$/);
  await page.getByTestId('Activity__Confirm').waitFor();
});
