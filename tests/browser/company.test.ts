/*
 * Checks a company's settings as an administrator edits them, by what the browser asks of the
 * service and by what ends up in the sandbox's world. The tests change that world directly before
 * they open the page, then use the form, and read the world, the device's database or a learner's
 * page for the result. Both work on the same company in one running application.
 */
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { newAccount, newPerson } from '../../sandbox/world/newPerson';
import { enabledValue } from '../../sandbox/world/settings';
import { type Application, startApplication } from './application';
import { readDatabase } from './readDatabase';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
// A fault that no request has used up would otherwise hit the next test.
afterEach(() => application.sandbox.faults.clear());

const veloz = () => application.sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;

/** Opens a company's settings and records all requests from there on. */
async function openSettings() {
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=camila', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  // Starts after the sign-in, so only the requests of the settings count. The query is dropped, so
  // a request for the people ends in "/users" whatever its parameters are.
  const asked: string[] = [];
  page.on('request', (request) => {
    if (/\/(api|sls|ws)\//.test(request.url()))
      asked.push(`${request.method()} ${new URL(request.url()).pathname}`);
  });
  await page.getByRole('button', { name: 'Gerenciar' }).click();
  await page.getByText('Configurações', { exact: true }).click();
  await page.getByTestId('editorInstanceForm').waitFor();
  return { page, asked, confirm: page.getByTestId('Modal__BtnConfirm') };
}

test('the settings of a company with 10,000 people don’t load them, and an untouched Confirm sends nothing', async () => {
  const { people, accounts } = veloz();
  // Runs from 900,000 to 909,999, which makes 10,000 people, each with an account of the same id.
  for (let user_id = 900_000; user_id < 910_000; user_id++) {
    people.push(newPerson({ user_id, name: `Pessoa ${user_id}`, login: `p${user_id}` }, new Date()));
    accounts.push(newAccount({ user_id, password: '' }));
  }
  const { page, asked, confirm } = await openSettings();
  await confirm.click();
  await page.locator('.NotificationItem--success').waitFor();
  // Keeps whatever isn't a GET, and the lists of people. Comparing with an empty list makes a
  // failure name the requests.
  expect(asked.filter((request) => !request.startsWith('GET') || request.endsWith('/users'))).toEqual([]);

  // Only the security tab loads the list of people, because administrators choose there who approves
  // authenticator apps.
  await page.getByRole('tab', { name: 'Segurança' }).click();
  // The name shows that the list has arrived, so the count that follows isn't taken too early.
  await page.getByTestId('editorInstanceForm').getByText('Camila Teixeira').waitFor();
  expect(asked.filter((request) => request.endsWith('/users'))).toHaveLength(1);

  // The device only stores public settings, without the administrators' e-mail addresses.
  const { instanceSettings: kept } = await readDatabase(page, 'orvane-vyx');
  // If nothing was stored, both values are undefined and the comparison fails too.
  expect([kept?.includes('url_title'), kept?.includes('camila@')]).toEqual([true, false]);
});

test('settings that fail at the first try stay typed, and apply after the second', async () => {
  // A new name each time, because the test may be repeated.
  const NAME = `Escola ${Date.now()}`;
  // With Portuguese alone, the switch for Spanish starts off and checking it is a real change.
  veloz().languages = ['pt-BR'];
  const { page, confirm } = await openSettings();
  await page.getByRole('switch', { name: 'Espanhol' }).check();
  await page.getByRole('switch', { name: 'Exibir moedas do usuário' }).uncheck();
  await page.getByRole('tab', { name: 'Aparência' }).click();
  const title = page.getByRole('textbox', { name: 'Título da plataforma no navegador' });
  await title.click();
  await title.fill(NAME);

  // Only the request for this one setting fails, and only once, so the second Confirm completes
  // the change.
  application.sandbox.faults.add({ on: 'PUT /api/*/infos/settings/url_title', status: 500 });
  await confirm.click();
  await page.locator('.NotificationItem--error').waitFor();
  expect(await title.inputValue()).toBe(NAME);
  await confirm.click();
  // The click returns before the service has stored the value, so the world is asked repeatedly.
  await expect.poll(() => enabledValue(veloz().settings, 'url_title')).toBe(NAME);

  // A learner who signs in afterwards must get both the new title and the added language.
  const learner = await application.open('/_sandbox/enter?customerId=veloz&login=rafael');
  await expect.poll(() => learner.title()).toContain(NAME);
  await learner.getByRole('button', { name: 'Seu menu' }).click();
  await learner.getByText('Alterar idioma').click();
  await learner.getByText('Español').waitFor();
});
