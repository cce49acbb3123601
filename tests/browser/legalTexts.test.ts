/*
 * Has an administrator write the terms and the privacy notice, then checks who gets to see them.
 * The `company` object from the sandbox is both prepared and inspected directly, while the texts
 * themselves go through the editors. The learner and the visitor come last, because they need what
 * the administrator has stored.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('terms and privacy notice are stored once, though a response is lost, and shown to the right people', async () => {
  const { sandbox, address, open } = application;
  const company = sandbox.world.instances[0]!;
  // Both editors start with nothing stored, so any later value comes from this test.
  Object.assign(company, { acceptance_term: null, privacy_policy: null });
  const page = await open('/_sandbox/enter?customerId=aurora&login=marina', { isAdministrator: true });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  const confirm = page.getByTestId('Modal__BtnConfirm');

  // Up to nine responses are lost, so repeated attempts can go unanswered as well as the first.
  sandbox.faults.add({ on: 'POST /api/*/AcceptanceTerms/', lose: true, times: 9 });
  await page.goto(`${address}/#/menu?editor=EditAcceptanceTerm`);
  // Confirming the empty form must show the error for a required field and keep the editor open.
  await confirm.click();
  await page.getByText('Campo obrigatório').waitFor();
  await page.getByRole('textbox', { name: 'Texto do termo' }).fill('Estudo com calma.');
  await confirm.click();
  await confirm.waitFor({ state: 'detached' });
  expect(company.acceptance_term).toMatchObject({ status: true });

  await page.goto(`${address}/#/menu?editor=EditPrivacyPolicy`);
  // Fields only accept text after they have the focus.
  await page.getByLabel('Texto do aviso').click();
  await page.getByLabel('Texto do aviso').fill('Guardamos só o necessário.');
  await page.getByRole('textbox', { name: 'Texto da política' }).fill('Nada é vendido.');
  const hours = page.getByLabel(/quantas horas/);
  await hours.click();
  await hours.fill('0');
  await confirm.click();
  // Zero hours must be refused, so nothing is stored until 48 is entered.
  expect(company.privacy_policy).toBeNull();
  await hours.fill('48');
  await confirm.click();
  await confirm.waitFor({ state: 'detached' });

  // This learner now counts as not having accepted the terms, and so has to be asked.
  company.people.find(({ login }) => login === 'davi')!.acceptance_term = false;
  const learner = await open('/_sandbox/enter?customerId=aurora&login=davi');
  await learner.getByText('Estudo com calma.').waitFor();
  await learner.getByRole('button', { name: 'Aceito', exact: true }).click();
  await learner.getByText('Estudo com calma.').waitFor({ state: 'detached' });

  // The visitor is at the sign-in form, where the notice must already be readable.
  const visitor = await open('/#/loginform?customerId=aurora');
  await visitor.getByText('Guardamos só o necessário.').waitFor();
  await visitor.getByRole('button', { name: 'Visualizar política' }).click();
  await visitor.getByText('Nada é vendido.').waitFor();
});
