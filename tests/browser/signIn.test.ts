/*
 * Drives a browser through signing in, signing out, registering and coming back, against one
 * application that beforeAll starts and the tests share. Besides using the pages, the tests reach
 * into application.sandbox: they empty its session list, add faults for chosen requests, save
 * scripts for companies and read codes from its mails. Nothing in these tests undoes such changes,
 * so a new test shouldn't count on untouched data. Calls to waitFor serve as assertions too,
 * because they fail when the text or field doesn't appear in time.
 */
import type { Route } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';
import { offlineCopy } from './offlineCopy';

/** End of the address of a learner's first page. */
const TRACK = /\/track\/\d+$/;

let application: Application;
beforeAll(async () => {
  application = await startApplication({ opensOffline: true });
});
// The arrow function matters: application has no value until beforeAll has run, so stop has to be
// looked up when the hook is called.
afterAll(() => application.stop());

test('a learner corrects the company’s id, signs in, opens the application offline and signs out', async () => {
  const page = await application.open();

  // A locator searches the page again at each use, so this one still works after the refused id,
  // and the password locator below still works after signing out.
  const company = page.getByTestId('LoginFormCustomer__CustomerId');
  await company.fill('fantasma');
  await page.getByTestId('LoginFormCustomer__Continue').click();
  await page.getByText('A instância informada (fantasma) não existe').waitFor();

  // Other tests write this id as 'aurora', so this step also requires that capitals don't matter.
  await company.fill('Aurora');
  await company.press('Enter');
  await page.getByTestId('LoginFormAuth__Login').fill('ana');
  const password = page.getByTestId('LoginFormAuth__Password');
  await password.fill('wrong');
  await page.getByTestId('LoginFormAuth__Submit').click();
  await page.locator('.MessageAlert--danger').waitFor();

  await password.fill('Aprender#1');
  await password.press('Enter');
  const environment = page.getByText('Do grão à xícara');
  await environment.waitFor();
  // Kept for two later checks: the offline reload must end at this address, and the second tab
  // opens it directly.
  const landing = page.url();

  await page.reload();
  await environment.waitFor();
  // Polls until offlineCopy gives something truthy. Cutting the network before that could leave
  // the next reload with nothing to load.
  await expect.poll(() => offlineCopy(page)).toBeTruthy();

  await page.context().setOffline(true);
  await page.reload();
  await environment.waitFor();
  // The environment's name could also appear on another page, so the address is compared as well.
  expect(page.url()).toBe(landing);
  // Being offline applies to the whole context. Without this line the second tab couldn't reach
  // the network either.
  await page.context().setOffline(false);

  // A page of the same context shares cookies and storage with the first one, which is what lets
  // it open the landing page without signing in.
  const otherTab = await page.context().newPage();
  await otherTab.goto(landing);
  await otherTab.getByText('Do grão à xícara').waitFor();

  await page.locator('.HeaderMenu').getByRole('button').first().click();
  await page.getByText('Sair', { exact: true }).click();
  await password.waitFor();
  // Nothing is clicked in this tab. Its form has to appear as a result of signing out in the other
  // one.
  await otherTab.getByTestId('LoginFormAuth__Password').waitFor();
  expect(await page.evaluate(() => document.cookie)).toBe('');
  // Back leaves the application, because its earlier pages need a session. Chromium can't close a page that
  // is still leaving.
  await page.goBack();
  await page.waitForURL('about:blank');
});

test('the first visit after a release is enough to open the application without a network', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  const environment = page.getByText('Do grão à xícara');
  await environment.waitFor();
  // The controller is null until a service worker has taken charge of the page. Waiting for it
  // lets the next reload go through the worker.
  await page.waitForFunction(() => navigator.serviceWorker.controller !== null);
  // Requests still running could fill the caches again after they are deleted below, so the reload
  // waits until the network has been quiet.
  await page.reload({ waitUntil: 'networkidle' });
  await environment.waitFor();
  // Simulates an update: deletes the stored files and starts a new service worker while the page is open.
  await page.evaluate(async () => {
    for (const name of await caches.keys()) await caches.delete(name);
    // The query makes this a different script address, so the browser installs a new worker for
    // the same scope instead of keeping the registered one.
    await navigator.serviceWorker.register('serviceWorker.js?next');
  });
  // No reload comes between the update and the loss of the network, so what has been stored by now
  // must be enough to open the page.
  await expect.poll(() => offlineCopy(page)).toBeTruthy();
  await page.context().setOffline(true);
  await page.reload();
  await environment.waitFor();
});

test('a changed configuration reaches the next tab', async () => {
  // With service workers blocked, no worker can answer the second tab's request for the
  // configuration.
  const page = await application.open('/#/loginform', { serviceWorkers: 'block' });
  await page.getByTestId('LoginFormCustomer__CustomerId').waitFor();
  const config = await (await page.request.get(`${application.address}/config.json`)).json();
  // Starts from the real configuration, so that the application still finds its other settings and
  // just this one differs.
  const body = { ...config, exclusiveAppCustomerId: 'aurora' };
  // Here a fault supplies a successful answer. It is added after the request above, which could
  // otherwise receive this body itself.
  application.sandbox.faults.add({ on: 'GET /config.json', status: 200, body });
  const nextTab = await page.context().newPage();
  await nextTab.goto(application.address);
  // The first tab asked for a company. This one shows the login field straight away, which tells
  // that it has read the changed configuration.
  await nextTab.getByTestId('LoginFormAuth__Login').waitFor();
});

test('after a session has ended, its page opens again only for the same person', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  const { sessions } = application.sandbox.world;
  const signIn = async (login: string) => {
    await page.getByTestId('LoginFormAuth__Login').fill(login);
    await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
    await page.getByTestId('LoginFormAuth__Submit').click();
    await page.locator('.HeaderMenu').waitFor();
  };
  const store = `${application.address}/#/competition/201/store`;
  // The order counts. Ana is signed in when the first round starts and again when the second one
  // does, so Davi signs in where Ana's page was open. Ana must return to the store, Davi must land
  // elsewhere.
  for (const [login, isOwn] of [
    ['ana', true],
    ['davi', false],
  ] as const) {
    await page.goto(store);
    // Empties the sandbox's own list in place, which ends the sessions on the server. The page
    // doesn't notice until the reload below makes it ask again.
    sessions.length = 0;
    await page.reload();
    await signIn(login);
    expect(page.url() === store).toBe(isOwn);
  }
});

test('another company’s pages reload the application, and Back doesn’t sign out', async () => {
  const { world, files } = application.sandbox;
  for (const { customer_id } of world.instances) {
    // Each company's script appends its id to window.scripts, so the list tells which scripts ran
    // in the current document and how often. The id is added only if the global validaCPF exists
    // and accepts the number, so the tests below also depend on that function. JSON.stringify
    // turns the id into a quoted literal.
    const script = `if (validaCPF('529.982.247-25')) window.scripts = (window.scripts ?? []).concat(${JSON.stringify(customer_id)})`;
    files.save(`${customer_id}/custom/customjs-vyx.txt`, Buffer.from(`<script>${script}</script>`));
  }
  // This plain file becomes the history entry before the application, which the step back at the
  // end must reach.
  const page = await application.open('/config.json');
  await page.goto(`${application.address}/?customerId=aurora#/loginform`);
  const scripts = () => page.evaluate(() => (window as { scripts?: string[] }).scripts);
  await expect.poll(scripts).toEqual(['aurora']);

  await page.getByText('Não faz parte da organização?').click();
  await page.getByTestId('LoginFormCustomer__CustomerId').fill('veloz');
  // A new document starts without the list. Had the company changed without a reload, the value
  // would still be ['aurora'].
  expect(await scripts()).toBeUndefined();
  await page.getByTestId('LoginFormCustomer__Continue').click();
  await expect.poll(scripts).toEqual(['veloz']);

  await page.getByTestId('LoginFormAuth__Login').fill('rafael');
  await page.getByTestId('LoginFormAuth__Password').fill('Diretorio#1');
  await page.getByTestId('LoginFormAuth__Submit').click();
  await page.locator('.HeaderMenu').waitFor();
  // A second run in the same document would give ['veloz', 'veloz'].
  expect(await scripts()).toEqual(['veloz']);
  await page.waitForURL(TRACK);
  const landing = page.url();
  // A single step back has to reach the file opened at the start, so signing in may not leave
  // entries of its own. The step forward then shows that the session has survived.
  await page.goBack();
  expect(page.url()).toBe(`${application.address}/config.json`);
  await page.goForward();
  await page.locator('.HeaderMenu').waitFor();
  expect(page.url()).toBe(landing);
});

test('a learner who returns from a public page has their language and their company’s look', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=emily');
  const looks = () =>
    page.evaluate(() => [
      getComputedStyle(document.documentElement).getPropertyValue('--color-1'),
      document.title,
    ]);
  const home = page.getByRole('heading', { name: 'Your environments' });
  await home.waitFor();
  const before = await looks();
  for (const company of ['aurora', 'marelto']) {
    await page.goto(`${application.address}/#/autoRegister/${company}`);
    // The label proves that the public page is really showing: it is in English for her own
    // company and in Portuguese for the other, so the second round does leave her language.
    await page.getByLabel(company === 'aurora' ? 'Password' : 'Senha', { exact: true }).waitFor();
    await page.goBack();
    await home.waitFor();
    // The colour and title may follow a little after the heading, hence the polling.
    await expect.poll(looks).toEqual(before);
  }
});

test('with a second factor, signing in takes the password and a code sent by e-mail', async () => {
  const page = await application.open('/?customerId=aurora#/loginform');
  await page.getByTestId('LoginFormAuth__Login').fill('bruno');
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();

  const code = page.getByLabel('Informe o código');
  await code.fill('000000');
  await code.press('Enter');
  await page.getByText(/^Token inválido/).waitFor();
  // Back leads from the code to the login form, where the password has to be entered anew.
  await page.goBack();
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();
  // The mail is read below with mails[0], so the form must have asked for the code first.
  await code.waitFor();
  // Signing in must succeed even though this fault hits the request that checks the code.
  application.sandbox.faults.add({ on: 'POST /api/login/mfa/validate', lose: true });
  await code.fill(application.sandbox.world.mails[0]!.text);
  await code.press('Enter');
  await page.waitForURL(TRACK);
  await page.locator('.HeaderMenu').waitFor();
  const landing = page.url();
  await page.goForward();
  await page.waitForURL(landing);
  await page.locator('.HeaderMenu').waitFor();
  // The index counts the tab's entries of this origin. At 0, neither the login form nor the code
  // form is left behind the landing page.
  expect(await page.evaluate(() => window.navigation!.currentEntry!.index)).toBe(0);
});

test('people register themselves, keep their entries when one is refused, and can sign in once they are approved', async () => {
  const { sandbox } = application;
  // This company offers no list of domains.
  sandbox.faults.add({ on: 'GET /api/aurora/infos/domainEmails', status: 500, times: 99 });
  const page = await application.open('/#/loginform?customerId=aurora');
  await page.getByRole('button', { name: 'Cadastre-se' }).click();
  const save = page.getByRole('button', { name: 'Salvar' });
  await page.getByLabel('Nome').fill('Rosa Lima');
  await page.getByLabel('E-mail').fill('rosa@aurora.example');
  // Without exact, getByLabel matches part of a label in either case, so 'Senha' would also find
  // 'Confirme a senha'.
  await page.getByLabel('Senha', { exact: true }).fill('Aprender#1');
  await page.getByLabel('Confirme a senha').fill('Aprender#1');
  await page.getByLabel('Grupos').selectOption('Cafeterias');
  await save.click();
  await page.getByText('Você deve preencher todos os campos obrigatórios.').waitFor();
  await page.getByLabel('Café preferido').selectOption('Com leite');
  await page.getByLabel('Qual leite?').selectOption('De aveia');

  // The next save must fail in part and the one after it must succeed, so this fault has to be
  // used up by then. The fault above sets times to 99 to last longer.
  sandbox.faults.add({ on: 'POST /api/*/entityAttributes/US/*', status: 500 });
  await save.click();
  await page.getByText('Nem tudo foi salvo').waitFor();
  await page.getByLabel('Nome').fill('Rosa de Lima');
  await save.click();
  await page.getByText('Cadastro enviado!').waitFor();

  const registered = sandbox.world.instances[0]!.people.filter(
    ({ login }) => login === 'rosa@aurora.example',
  );
  // Two saves reached the server for this address, yet they may leave just one person.
  expect(registered).toHaveLength(1);
  // Stands for the approval. filter returns the sandbox's own objects, so the change takes effect
  // on the server.
  registered[0]!.status = true;
  await page.getByRole('button', { name: 'Entrar' }).click();
  await page.getByTestId('LoginFormAuth__Login').fill('rosa@aurora.example');
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();
  await page.waitForURL(/#\/(competition|home)/);
});

test('people sign in with a provider’s account, after a new password or second factor if needed', async () => {
  const page = await application.open('/#/loginform?customerId=norte');
  const ask = async (person: string) => {
    // Listens before the click, because a popup that opened earlier than the listener would be
    // missed. The promise is awaited only after the click.
    const opened = page.waitForEvent('popup');
    await page.getByRole('button', { name: /Google/ }).click();
    const popup = await opened;
    await popup.getByText(person).click();
    // The popup can already be closed here, and waiting for a close that is over would run into
    // the timeout.
    if (!popup.isClosed()) await popup.waitForEvent('close');
  };
  // The choices cover one outcome each: cancelled without a message, a blocked account, a password
  // to replace, and a second factor.
  await ask('Cancelar');
  expect(await page.getByText('Não foi possível autenticar').count()).toBe(0);
  await ask('Vera Nunes');
  await page.getByText('Seu usuário está bloqueado').waitFor();
  await ask('Ugo Prado');
  await page.getByLabel('Digite sua senha atual').fill('Aprender#1');
  await page.getByLabel('Login').fill('ugo');
  await page.getByLabel('Digite sua nova senha').fill('Aprender#2');
  await page.getByLabel('Confirme sua nova senha').fill('Aprender#2');
  await page.keyboard.press('Enter');
  await page.getByText('se autentique com sua nova senha').waitFor();
  // Not every service tells the login of people who signed in through a provider.
  const leaveOutLogin = async (route: Route) => {
    const response = await route.fetch();
    // JSON drops properties that are undefined, so the login vanishes from the body while the rest
    // of the real answer is kept.
    await route.fulfill({ response, json: { ...(await response.json()), login: undefined } });
  };
  // Applies to one request, so later sign-ins get the complete answer. The form below asks for the
  // login because it is missing here.
  await page.route('**/api/auth', leaveOutLogin, { times: 1 });
  await ask('Tomé Aguiar');
  await page.getByRole('heading', { name: 'Verificação em duas etapas' }).waitFor();
  await page.getByLabel('Login').fill('tome');
  await page.keyboard.press('Enter');
  await page.getByLabel('Informe o código').waitFor();
  await page.getByLabel('Informe o código').fill(application.sandbox.world.mails[0]!.text);
  await page.keyboard.press('Enter');
  await page.waitForURL(/#\/home/);

  // Opens a provider's response in a tab that has sent no request. People then see the usual sign-in form.
  const tab = await application.open('/#error=access_denied&state=abc');
  await tab.getByLabel('ID da Empresa').waitFor();

  // Providers only return to the main address, which forwards the response to the company's own host.
  const aurora = application.sandbox.world.instances[0]!;
  aurora.platforms = [{ integration_type_id: 'autenticacao', platform_id: 'google' }];
  // The same server under another host name is a different origin to the browser, with storage of
  // its own.
  await page.goto(`${application.address.replace('localhost', '127.0.0.1')}/#/loginform`);
  await ask('Tomé Aguiar');
  await page.getByText('Nenhum usuário desta empresa tem esta conta.').waitFor();

  // The page must not send the token to other pages of the application, because companies can run scripts
  // there.
  const elsewhere = encodeURIComponent(`${application.address}/#/loginform?customerId=veloz`);
  await page.goto(`${application.address}/authenticate/googleSignIn/index.html?redirect_uri=${elsewhere}`);
  await page.getByRole('button', { name: 'Entrar com o Google' }).click();
  await page.getByText('Tomé Aguiar').click();
  // An account has been chosen, but the page shows its button again instead of moving on to the
  // given address.
  await page.getByRole('button', { name: 'Entrar com o Google' }).waitFor();
  expect(await page.getByRole('button').count()).toBe(1);
});
