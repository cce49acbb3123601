/*
 * Follows a new company in a browser from its first form to an invited person's first completed
 * module. A request that fails once, and two tabs that then try again together, check that the
 * creation goes on without making anything twice. Each stage needs the one before it: invitations
 * follow the environment, and the visitor signs in with the password and link that inviting
 * produces.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

const COMPANY = 'girassol';
const NEW_PASSWORD = 'Laranja#2027';

test('a new company is set up though a request fails, and an invited person plays its first module', async () => {
  const { sandbox } = application;
  const company = sandbox.world.instances.find(({ customer_id }) => customer_id === COMPANY)!;
  const [nina] = company.people;
  // Must be set before the page opens, because the address below signs in with it. The same login
  // later serves as one that is already taken.
  nina!.login = 'nina@girassol.example';
  const page = await application.open(
    `/_sandbox/enter?customerId=${COMPANY}&login=${nina!.login}&isTrial=1`,
    {
      isAdministrator: true,
      reducedMotion: 'reduce',
    },
  );

  await page.getByLabel('Site da sua empresa').fill('www.girassol-sucos.example');
  await page.getByRole('button', { name: 'Próximo' }).click();
  await page.getByLabel('Nos conte sobre sua empresa').fill('Vendemos sucos, e os vendedores são novos.');
  // Fails just one request, so the next attempt meets a working service and can continue from the
  // step that stopped.
  sandbox.faults.add({ on: 'POST /api/*/rounds/notRecurrents', status: 500, times: 1 });
  await page.getByRole('button', { name: 'Enviar' }).click();
  await page.getByText('A criação parou em “Criando módulo(s): Conheça a empresa”').waitFor();
  // Two open tabs try to create the environment again at the same time.
  const tabs = [page, await page.context().newPage()];
  await tabs[1]!.goto(`${application.address}/#/start`);
  const buttons = tabs.map((tab) => tab.getByRole('button', { name: 'Tentar de novo' }));
  // The second tab has only just loaded, so its button must be there before both are clicked.
  await buttons[1]!.waitFor();
  // Dispatching the events skips Playwright's checks before a click, so the two attempts start as
  // close together as possible.
  await Promise.all(buttons.map((button) => button.dispatchEvent('click')));
  for (const tab of tabs) await tab.waitForURL(/#\/competition\//);
  expect(company.environments.map(({ record }) => record.name)).toEqual(['Academia 1']);
  const modules = company.environments[0]!.tracks.flatMap(({ rounds }) => rounds.map(({ name }) => name));
  // A set drops repeated names, so a module that was created twice would make the two lists
  // differ: A, B, A against A, B.
  expect(modules).toEqual([...new Set(modules)]);
  expect(company.logo.name).toMatch(/^logo_/);

  // The guided tour starts after the first environment has been created.
  const tour = page.locator('.OnboardingContent__Title');
  await tour.waitFor();
  await page.keyboard.press('Escape');
  await tour.waitFor({ state: 'detached' });
  await page.getByRole('link', { name: 'Enviar convites' }).click();
  await page.getByLabel('Nome e sobrenome 1').fill('Bia Ramos');
  await page.getByLabel('E-mail 1').fill('bia@girassol.example');
  await page.getByLabel('Nome e sobrenome 2').fill('Caio Luz');
  // Invites one person under a login that exists, to check that this is reported while the other
  // invitation still goes through.
  await page.getByLabel('E-mail 2').fill(nina!.login);
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await page.getByText('já está em uso').waitFor();
  const password = await page.locator('code').innerText();
  const address = new URL((await page.getByRole('link', { name: /loginform/ }).getAttribute('href'))!);

  // Gives the assistant time to create activities in the modules.
  sandbox.clock.advance(60_000);
  // Passes on just the path and the hash, because open gets its addresses without an origin.
  const visitor = await application.open(address.pathname + address.hash, { reducedMotion: 'reduce' });
  await visitor.getByLabel('Login').fill('bia@girassol.example');
  await visitor.getByLabel('Senha', { exact: true }).fill(password);
  await visitor.keyboard.press('Enter');
  // The first sign-in with the given password leads to a form that demands a new one, and
  // afterwards the person has to sign in again with that.
  await visitor.getByLabel('Digite sua senha atual').fill(password);
  await visitor.getByLabel('Digite sua nova senha').fill(NEW_PASSWORD);
  await visitor.getByLabel('Confirme sua nova senha').fill(NEW_PASSWORD);
  await visitor.keyboard.press('Enter');
  await visitor.getByLabel('Senha', { exact: true }).fill(NEW_PASSWORD);
  await visitor.keyboard.press('Enter');
  await visitor.getByRole('button', { name: 'Conheça a empresa' }).click();
  await visitor.getByText('Três coisas para a primeira semana').waitFor();
  // The first activity is only a text, so it is confirmed without an answer. The second needs a
  // choice first.
  await visitor.getByTestId('Activity__Confirm').click();
  await visitor.getByText('Perguntar na hora ou logo depois').click();
  await visitor.getByTestId('Activity__Confirm').click();
  await visitor.getByRole('alertdialog').getByRole('button').click();
  await visitor.getByText('Módulo concluído!').waitFor();
});
