/*
 * Takes the assistant from a company's description to a playable module while requests fail on the
 * way. An administrator fills in the steps, creation stops at a planned fault, and after a reload
 * the retry has to complete the same environment. The sandbox's list of environments, compared
 * with its length at the start, shows whether anything was created twice.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('the assistant makes an environment from a description, though a response is lost and the page reloads, and its first module is played', async () => {
  const { sandbox, address } = application;
  const company = sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
  const before = company.environments.length;
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=camila', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  // Takes the last button with exactly this name, since the same text can occur more than once on
  // the screen.
  const press = (name: string) => page.getByRole('button', { name, exact: true }).last().click();
  await press('Ativar área administrativa');
  await page.goto(`${address}/#/menu?editor=smartWizard`);
  await press('Universidade Corporativa');
  await page.getByLabel('Nos conte sobre sua empresa').fill('Somos uma rede de lojas.');
  await press('Avançar');
  const track = page.getByLabel('Trilha 1.', { exact: true });
  await track.click();
  await track.fill('Bem-vindos à casa');
  // Going back in the browser's history and forward again must keep the edited track name, which
  // the heading at the end confirms.
  await page.goBack();
  await press('Avançar');

  // The competition is created but its response is lost, while the request for modules fails with
  // status 500. The retry therefore meets one finished step and one that never happened.
  sandbox.faults.add({ on: 'POST /api/*/competitions', lose: true });
  sandbox.faults.add({ on: 'POST /api/*/rounds/notRecurrents', status: 500 });
  await page.getByRole('button', { name: 'Criar', exact: true }).dblclick();
  await page.getByText('A criação parou em “Criando módulo(s): Conheça a empresa”').waitFor();
  await page.reload();
  await press('Tentar de novo');
  await page.getByText('processados em segundo plano').waitFor();
  // Matches the button only while it is enabled, so waiting for it also waits until it can be
  // used.
  const wayOn = page.getByRole('button', { name: 'Ir para Universidade Corporativa', disabled: false });
  await wayOn.waitFor();
  // Gives the assistant time to create activities in the modules.
  sandbox.clock.advance(120_000);
  await page.getByText('processados em segundo plano').waitFor({ state: 'detached' });
  await wayOn.click();

  await page.getByRole('heading', { name: 'Bem-vindos à casa' }).waitFor();
  // Skips the environments that existed before. A single new name means that neither the double
  // click, the lost response nor the retry made another.
  expect(company.environments.slice(before).map(({ record }) => record.name)).toEqual(['Academia 1']);
  await page.getByRole('button', { name: /^Conheça a empresa/ }).click();
  await page.getByText('Três coisas para a primeira semana').waitFor();
});
