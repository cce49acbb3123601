/*
 * Checks what people see when the network is slow, gone or missing single answers. One application
 * with added latency serves the tests, which then disturb it in three ways: by taking the context
 * offline, by intercepting requests of the page, or by adding faults to the sandbox. Tests that
 * intercept requests block service workers, because page.route doesn't see requests that a worker
 * handles. holdFile keeps a script back and returns the function that lets it go, so a test can
 * look at the screen in between.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';
import { offlineCopy } from './offlineCopy';
import { readDatabase } from './readDatabase';

let application: Application;
beforeAll(async () => {
  application = await startApplication({ latency: 100, opensOffline: true });
});
afterAll(() => application.stop());

/**
 * Expects the login form of a company that is already chosen, so callers open an address with
 * customerId. Returns once the environment is listed.
 */
async function signIn(page: Page) {
  await page.getByTestId('LoginFormAuth__Login').fill('ana');
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();
  await page.getByText('Do grão à xícara').waitFor();
}

test('the application opens again offline right after the first sign-in', async () => {
  const page = await application.open('/#/loginform?customerId=aurora');
  await signIn(page);
  // The list of environments and the offline copy are waited for separately, because the page
  // needs both after the network has gone.
  const isKept = async () => (await readDatabase(page, 'orvane-vyx')).userCompetitions;
  await expect.poll(isKept).toContain('Do grão à xícara');
  await expect.poll(() => offlineCopy(page)).toBeTruthy();
  // There was no reload since signing in, so the first visit alone must have stored enough.
  await page.context().setOffline(true);
  await page.reload();
  await page.getByText('Do grão à xícara').waitFor();
});

test('offline, people change to another environment that the device holds', async () => {
  const page = await application.open('/#/loginform?customerId=aurora');
  await signIn(page);
  // The address differs only after the '#', so goto stays in the same document, which also lets it
  // work offline.
  const change = (address: string) => page.goto(`${application.address}/#${address}`);
  // Listening starts before the script is requested. It is awaited just before going offline,
  // because the selection screen at the end needs this file and could no longer fetch it.
  const picker = page.waitForResponse(/CompetitionSelect-.*js/);
  // This environment is visited first so that the device holds it. The test then leaves it for
  // another one and returns offline.
  await change('/competition/203/track/20302');
  await page.getByText('Mãos limpas').first().waitFor();
  await change('/competition/201');
  await page.getByRole('button', { name: /Da flor ao fruto/ }).waitFor();
  await picker;
  await page.context().setOffline(true);
  await change('/menu/203/20302');
  await page.getByText('Mãos limpas').first().waitFor();
  await page.getByRole('button', { name: 'Seu menu' }).click();
  await page.getByRole('menuitem', { name: 'Trocar de ambiente' }).click();
  await page.getByRole('heading', { name: 'Selecione o ambiente' }).waitFor();
});

test('a module opened offline leaves the environment’s page in place, and opens once the network is back', async () => {
  const page = await application.open('/#/loginform?customerId=aurora');
  await signIn(page);
  await page.locator('.BlockCompetitionItem', { hasText: 'Do grão à xícara' }).click();
  const module = page.getByRole('button', { name: /Da flor ao fruto/ });
  await module.waitFor();
  await page.context().setOffline(true);
  await module.click();
  await page.waitForURL(/\/round\//);
  // The same message appears whether the module's data or the code of its page is missing.
  await page
    .getByText(/sem conexão/i)
    .first()
    .waitFor();
  // The header must survive the failed module: the message may not replace the whole page.
  expect(await page.locator('.Header__container').isVisible()).toBe(true);
  // No click follows. The module has to load by itself when the network returns.
  await page.context().setOffline(false);
  await page.getByText('Quanto tempo leva, no café arábica').waitFor();
});

test('screens that lose the network while they load show their contents once it is back', async () => {
  const page = await application.open('/#/loginform?customerId=aurora', { serviceWorkers: 'block' });
  const tryAgain = page.getByRole('main').getByRole('button', { name: 'Tentar de novo' });
  const environment = '/#/competition/201';
  // The first address also signs in, so it must stay first. The others differ after the '#' and
  // use that session. The second value picks the request to break, the third is a text that shows
  // the screen has its contents.
  for (const [address, request, content] of [
    ['/_sandbox/enter?customerId=aurora&login=ana', '/skills', 'Torra'],
    [`${environment}/complementarymaterial`, '/complementarymaterials/', 'Ficha de moagem'],
    [`${environment}/achievements`, '/getAchievements.aspx', 'Primeiro gole'],
    [`${environment}/leaderboard`, '/getRanking.aspx', 'Torrefação'],
    [`${environment}/store`, '/getStoreItems.aspx', 'Capa de herói'],
  ] as const) {
    // Kept in a variable because unroute finds the handler by the same function.
    const isLost = ({ pathname }: URL) => pathname.includes(request);
    // Aborting looks like a lost connection to the page, not like an answer with an error status.
    await page.route(isLost, (route) => route.abort());
    await page.goto(application.address + address);
    await tryAgain.first().waitFor();
    await page.unroute(isLost);
    // The browser was online while the requests were aborted. Going offline and back makes it
    // announce the network's return, and the screen must then recover without a click on its
    // button.
    await page.context().setOffline(true);
    await page.context().setOffline(false);
    await tryAgain.first().waitFor({ state: 'hidden' });
    await page.getByRole('main').getByText(content).first().waitFor();
  }
});

test('a missing answer leaves no page empty', async () => {
  const { faults } = application.sandbox;
  // The delay of 50,000 is far above the 20,000 that the waits below allow, so a page that waited
  // for the held answer would fail the test.
  const hold = (on: string) => faults.add({ on, delay: 50_000 });
  const page = await application.open('/#/loginform?customerId=aurora');
  const environment = page.locator('.BlockCompetitionItem', { hasText: 'Do grão à xícara' });

  // Delays settings that concern only people without an e-mail address. Others don't wait for them.
  hold('GET /api/aurora/infos/settings/system');
  await page.getByTestId('LoginFormAuth__Login').fill('ana');
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();
  await environment.waitFor({ timeout: 20_000 });

  // Holds the list of environments for the reload, so the environment has to show without a fresh
  // answer.
  hold('GET /api/aurora/users/*/competitions');
  await page.reload();
  await environment.click({ timeout: 20_000 });

  await page.getByRole('button', { name: /Da flor ao fruto/ }).waitFor();
  // Added after the environment's page has loaded once with its menu. The reload must show the
  // module although the menu's answer is missing.
  hold('GET /api/aurora/competitions/*/menu/items');
  await page.reload();
  await page.getByRole('button', { name: /Da flor ao fruto/ }).waitFor({ timeout: 20_000 });
});

test('the first pages load few files', async () => {
  const page = await application.open('/#/loginform?customerId=aurora', {
    isAdministrator: true,
    serviceWorkers: 'block',
  });
  let files = 0;
  // Counts from here on, after the sign-in form has opened. Each request for a script or style
  // sheet under /assets/ counts, even if the same file is requested twice.
  page.on('request', (request) => {
    if (/\/assets\/.+\.(js|css)$/.test(request.url())) files += 1;
  });
  await signIn(page);
  await page.locator('.BlockCompetitionItem', { hasText: 'Do grão à xícara' }).click();
  await page.getByRole('button', { name: /Da flor ao fruto/ }).click();
  await page.getByText('Quanto tempo leva, no café arábica').waitFor();
  expect(files).toBeLessThan(30);

  // The administrator's part gets a count and a limit of its own.
  files = 0;
  await page.goto(`${application.address}/_sandbox/enter?customerId=aurora&login=marina`);
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  await page.getByTestId('EditorNavbar').waitFor();
  await page.goto(`${page.url()}?editor=skill/all`);
  await page.getByRole('dialog').getByText('Torra', { exact: true }).click();
  await page.getByRole('textbox', { name: 'Nome' }).waitFor();
  expect(files).toBeLessThan(70);
});

/**
 * Delays a file of the application until the returned function is called. Doesn't work with a service worker.
 */
async function holdFile(page: Page, name: string) {
  // The promise's function runs at once, so release is already the real resolve when it is
  // returned. The empty function is just its starting value.
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  await page.route(`**/assets/${name}-*.js`, async (route) => {
    // Matching requests share one promise, so those made after the release go through without a
    // delay.
    await released;
    await route.continue();
  });
  return release;
}

test('a page whose script hangs says that it is still loading until the application starts', async () => {
  // Opens a plain file of the same origin, so that the interception is in place before the
  // application asks for its script.
  const page = await application.open('/favicon.svg', { serviceWorkers: 'block' });
  const sendScript = await holdFile(page, 'index');
  // By default goto waits for the load event, which can't come while the script hangs. 'commit'
  // returns as soon as the document starts to arrive.
  await page.goto(application.address, { waitUntil: 'commit' });
  const message = page.getByText('Esta página ainda está carregando.');
  await message.waitFor();
  sendScript();
  await page.getByTestId('LoginFormCustomer__CustomerId').waitFor();
  expect(await message.count()).toBe(0);
});

test('a page whose style sheet hangs offers another try', async () => {
  const page = await application.open('/favicon.svg', { serviceWorkers: 'block' });
  const sheets = '**/assets/application-*.css';
  // A handler that neither answers nor continues leaves the request open, as a stalled connection
  // would.
  await page.route(sheets, () => {});
  await page.goto(application.address, { waitUntil: 'commit' });
  const tryAgain = page.getByRole('alert').getByRole('button', { name: 'Tentar de novo' });
  await tryAgain.waitFor();
  // Must come before the click, or the new try would hang as well.
  await page.unroute(sheets);
  await tryAgain.click();
  await page.getByTestId('LoginFormCustomer__CustomerId').waitFor();
});

test('a screen shows its title at the first click, before its file has loaded', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
    serviceWorkers: 'block',
  });
  const heading = (name: string) => page.getByRole('heading', { name, exact: true });
  await page.getByRole('button', { name: 'Acessar: Do grão à xícara' }).click();
  const module = page.getByRole('button', { name: /Da flor ao fruto/ });
  await module.waitFor();
  const sendRanking = await holdFile(page, 'Leaderboard');
  await page.getByRole('link', { name: 'Ranking' }).first().click();
  // The screen's own file is still held, so the title must come from code that has already loaded.
  await heading('Ranking').waitFor();
  // The earlier page has to make way at once and not stay until the file arrives.
  expect(await module.count()).toBe(0);
  sendRanking();
  await page.getByRole('button', { name: 'Individual' }).waitFor();

  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  await page.getByTestId('EditorNavbar').waitFor();
  await page.goto(`${page.url()}?editor=skill/all`);
  const skill = page.getByRole('dialog').getByText('Torra', { exact: true });
  // Held once the list is showing and before the click that needs the form, as with the ranking
  // above.
  const sendForm = await holdFile(page, 'admin-SkillForm');
  await skill.click();
  await heading('Editar habilidade').waitFor();
  expect(await skill.count()).toBe(0);
  sendForm();
  await page.getByRole('textbox', { name: 'Nome' }).waitFor();
});

test('the header’s buttons stay in place while the administrators’ checklist loads', async () => {
  const page = await application.open('/favicon.svg', { isAdministrator: true, serviceWorkers: 'block' });
  const sendChecklist = await holdFile(page, 'admin-HeaderTourOnboarding');
  // This company's header also has a search field.
  await page.goto(`${application.address}/_sandbox/enter?customerId=veloz&login=camila`);
  await page.getByText('Antes de sair').first().waitFor();
  const places = () =>
    Promise.all([
      page.getByRole('button', { name: 'Ativar área administrativa' }).boundingBox(),
      page.locator('.SearchBar').boundingBox(),
    ]);
  const checklist = page.getByRole('button', { name: /^Checklist/ });
  const before = await places();
  // Makes sure that the first measurement was taken without the checklist. Otherwise the
  // comparison would prove nothing.
  expect(await checklist.count()).toBe(0);
  sendChecklist();
  await checklist.waitFor();
  // Position and size must be identical, so the checklist needs its room reserved or has to appear
  // where it moves neither element.
  expect(await places()).toEqual(before);
});

test('the administrators’ tour waits for screens whose files are still loading', async () => {
  const { accounts } = application.sandbox.world.instances.find(
    ({ customer_id }) => customer_id === 'aurora',
  )!;
  const { onboarding } = accounts.find(({ user_id }) => user_id === 116)!;
  const seen = { current_step: 1, total_step: 1, visible: false };
  // Adds two records to the sandbox's own array, one with onboarding_id 2 and one with 3, both at
  // step 1 of 1 and not visible. This has to happen before the person enters, so that the
  // application reads them.
  onboarding.push(...[2, 3].map((stage) => ({ ...seen, onboarding_id: stage, description: stage })));
  const page = await application.open('/#/loginform?customerId=aurora', {
    isAdministrator: true,
    serviceWorkers: 'block',
  });
  const sendShortcuts = await holdFile(page, 'admin-EditorShortcuts');
  await page.goto(`${application.address}/_sandbox/enter?customerId=aurora&login=helena`);
  await page.locator('.EditorNavbar').waitFor();
  // Not awaited: the file is let go after three seconds while the next line is already waiting, so
  // the tour must hold out until then.
  setTimeout(sendShortcuts, 3000);
  await page.getByRole('heading', { name: 'Crie um módulo' }).waitFor();
});
