/*
 * Signs people in through the sign-in systems of two companies, first with a wrong password and
 * then with the right one. One test follows a partner through the common form and an employee
 * through the company's own page with a code sent by mail. The other gives the company's page
 * foreign return addresses and checks that it stays on the application's own address. Groups and
 * mails are read directly from the sandbox's world.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/**
 * An unknown login gives undefined, so a comparison fails instead of an error being thrown.
 */
const groupsOf = (login: string) =>
  application.sandbox.world.instances
    .find(({ customer_id }) => customer_id === 'dravik')!
    .people.find((person) => person.login === login)
    ?.groups.map(({ description }) => description);

test('partners and employees sign in through their company’s own systems', async () => {
  const page = await application.open('/#/loginform?customerId=dravik');
  const login = page.getByLabel('Login');
  const password = page.getByLabel('Senha', { exact: true });
  await login.fill('joaos@revenda.example');
  await password.fill('wrong');
  await password.press('Enter');
  await page.getByText('Usuário e/ou senha inválidos').waitFor();
  // The form has shortened the address to the part before the @.
  expect(await login.inputValue()).toBe('joaos');

  // Goes to the form of the LMS and back, to show that both ways stay reachable after a failure.
  await page.getByRole('button', { name: 'Autenticar com a conta do LMS' }).click();
  await page.getByTestId('LoginFormAuth__Password').waitFor();
  await page.getByRole('button', { name: 'Entrar com autenticação personalizada' }).click();
  await login.fill('joaos');
  await password.fill('Parceiro#1');
  await password.press('Enter');
  await page.waitForURL(/\/#\/home/);
  expect(groupsOf('joaos')).toEqual(['Revendas', 'Linha industrial']);

  await page.goto(`${application.address}/customer/dravik/custom_auth/`);
  await login.fill('paulo.reis');
  await password.fill('Rede#1');
  await page.getByLabel('Sou colaborador').check();
  await page.getByRole('button', { name: 'Entrar' }).click();
  const code = page.getByLabel('Informe o código');
  await code.waitFor();
  // Read only once the field for the code shows, because the mail may not exist before that.
  await code.fill(application.sandbox.world.mails[0]!.text);
  await code.press('Enter');
  await page.waitForURL(/\/#\/home/);
});

test('employees sign in with their network’s password, and no other site gets their key', async () => {
  const elsewhere = encodeURIComponent('https://elsewhere.example/');
  // Both parameters ask to lead the person to another site.
  const query = `redirect_uri=${elsewhere}&back_uri=${elsewhere}`;
  const settings = application.sandbox.world.instances.find((one) => one.customer_id === 'tolvar')!.settings;
  // Has to be there before the page opens, as the page shows the support chat because of it.
  settings.push({ setting_id: 'support_chat_token_riridoVid', enabled: true, value: 'tolvar' });
  // The path names one company and the part after the # another. The one in the path counts.
  const page = await application.open(`/customer/tolvar/custom_auth/?${query}#/?customerId=aurora`);
  await page.locator('#support-chat').waitFor();
  const password = page.getByLabel('Senha', { exact: true });
  await page.getByLabel('E-mail').fill('joel.reis@tolvar.example');
  await password.fill('wrong');
  await page.getByRole('button', { name: 'Entrar' }).click();
  await page.getByText('Usuário e/ou senha inválidos').waitFor();
  await password.fill('Rede#1');
  await page.getByRole('button', { name: 'Entrar' }).click();
  // The full address is compared, so a detour to the other site or a key left in the address would
  // fail.
  await page.waitForURL(`${application.address}/#/home`);

  await page.goto(`${application.address}/customer/tolvar/custom_auth/?${query}`);
  await page.getByRole('button', { name: 'Autenticar com a conta do LMS' }).click();
  // More parameters may follow, but the beginning must be the application's own address.
  await page.waitForURL(`${application.address}/#/loginform?customerId=tolvar**`);
});
