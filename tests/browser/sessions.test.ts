/*
 * Checks in a browser where a sign-in key may be sent and when one session may replace another.
 * The tests open links that carry a redirect address, a key or a token, and then look at the
 * page's address, its cookie or the sandbox's sessions. One application serves them all. Its
 * sandbox is reset before each test, because they change the configuration, files and sessions
 * that it holds.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { PACKAGE_WINDOW } from '../../src/core/windows/packageWindow';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

const FORM = '/#/loginform?customerId=aurora';

/**
 * Only submits the form. What follows differs between callers: the home page, a redirect or the
 * question for a code, so each waits for its own sign of success.
 */
async function signIn(page: Page, login: string) {
  await page.getByTestId('LoginFormAuth__Login').fill(login);
  await page.getByTestId('LoginFormAuth__Password').fill('Aprender#1');
  await page.getByTestId('LoginFormAuth__Submit').click();
}

test('a link to the sign-in form gives the key to no other page of the application', async () => {
  const picture = `${application.address}/files/aurora/certificados/a.jpg`;
  // This address shares the application's origin but has another path, so the test would fail if
  // the origin alone decided.
  const printed = `${application.address}/certificates/CertificatePrint.html?bg=${picture}&text=a&verseUrl=${picture}`;
  // Without the encoding, the parts after each & in the printed address would become parameters of
  // the form itself.
  const page = await application.open(`${FORM}&redirect_uri=${encodeURIComponent(printed)}`);
  await signIn(page, 'ana');
  await page.getByText('Do grão à xícara').waitFor();
});

/** Lets another site receive sign-in keys. */
async function trust(origin: string) {
  // Starts from the configuration in use, so that nothing but the list of trusted origins changes.
  const config = await (await fetch(`${application.address}/config.json`)).json();
  const signIn = { ...config.signIn, trustedRedirectOrigins: [origin] };
  // A fault with status 200 simply replaces the response. It applies several times, because more
  // than one page load may ask for the configuration.
  application.sandbox.faults.add({
    on: 'GET /config.json',
    status: 200,
    body: { ...config, signIn },
    times: 9,
  });
}

// Both rows use the same kind of link and differ in the company. Only the person from aurora
// should end up on the trusted host, 127.0.0.1.
test.each([
  ['aurora', 'ana', '127.0.0.1'],
  ['girassol', 'nina', 'localhost'],
])('Café Aurora’s own host gets keys of its own people alone: %s', async (customerId, login, expected) => {
  // Both names reach the same server, but a browser treats them as different origins, so one
  // application can play both sites.
  const { origin } = new URL(application.address.replace('localhost', '127.0.0.1'));
  await trust(origin);
  const receiver = encodeURIComponent(`${origin}/#/login`);
  const form = `/#/loginform?customerId=${customerId}&redirect_uri=${receiver}`;
  const page = await application.open(form, { isAdministrator: true });
  await signIn(page, login);
  await page.locator('.HeaderMenu').waitFor();
  expect(new URL(page.url()).hostname).toBe(expected);
});

test('a company’s script finds no session of another company', async () => {
  const { files, world } = application.sandbox;
  const script = '<script>window.found = document.cookie</script>';
  // Puts the script where the other company keeps its custom code, so that its sign-in form runs
  // it.
  files.save('veloz/custom/customjs-vyx.txt', Buffer.from(script));
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.getByText('Do grão à xícara').waitFor();
  // A page of the same context shares its cookies with the first one, as two tabs of a browser do.
  const other = await page.context().newPage();
  await other.goto(`${application.address}/#/loginform?customerId=veloz`);
  // Gives undefined until the script has run, so the poll below can't pass too early.
  const found = () => other.evaluate(() => (window as { found?: string }).found);
  await expect.poll(found).toBe('');
  // The first company's session has to end on the server as well, not just lose its cookie.
  expect(world.sessions).toEqual([]);
  await page.getByTestId('LoginFormAuth__Password').waitFor();
});

test('a link with another person’s key replaces a session only after a question, and never in a frame of the same site', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  const home = page.getByText('Do grão à xícara').first();
  await home.waitFor();
  // Reads the key from the cookie at the time of the call, or gives undefined if there is none.
  const keyInUse = () => page.evaluate(() => /orvaneAuthKey=([^;]+)/.exec(document.cookie)?.[1]);
  const own = await keyInUse();
  // Creates the other person's key directly in the sandbox, so the browser's own session stays as
  // it is.
  const { key } = application.sandbox.signIn('aurora', 'davi');
  const link = `${application.address}/#/login?key=${key}`;

  // The link must not sign anybody in inside a frame, even in one that is named like a package's window.
  for (const name of ['text', `${PACKAGE_WINDOW}1`]) {
    // The frame gets its address and name before it joins the document, so it loads under that
    // name from the start.
    await page.evaluate(
      (frame) => document.body.append(Object.assign(document.createElement('iframe'), frame)),
      { src: link, name },
    );
    await page.frameLocator(`[name=${name}]`).getByText('Esta página não abre dentro de outra.').waitFor();
  }
  expect(await keyInUse()).toBe(own);

  await page.goto(link);
  await page.getByRole('button', { name: 'Cancelar' }).click();
  await home.waitFor();
  // An unknown key must leave the open session alone, just as a cancelled question does.
  await page.goto(`${application.address}/#/login?key=refused`);
  await page.getByText('A conta que já estava aberta continua.').waitFor();
  await home.waitFor();
  expect(await keyInUse()).toBe(own);

  // Here the key stands in the query before the hash, while the links above carry it inside the
  // hash.
  await page.goto(`${application.address}/?key=${key}#/login`);
  await page.getByText('entra com outra conta').waitFor();
  await page.getByRole('button', { name: 'Confirmar' }).click();
  await expect.poll(keyInUse).toBe(key);
  // The address must not contain the key, because people share addresses.
  await expect.poll(() => page.url()).not.toContain(key);
});

test('a company’s own sign-in page signs in the next person on a device without a question', async () => {
  const page = await application.open('/_sandbox/enter?customerId=norte&login=iara');
  await page.getByText('Iara Campos').first().waitFor();
  // The shared context stands for one device on which the previous person is still signed in.
  const next = await page.context().newPage();
  await next.goto(`${application.address}/#/loginform?customerId=norte`);
  await next.getByRole('button', { name: 'Entrar com autenticação personalizada' }).click();
  await next.getByText('Ugo Prado').click();
  await next.getByText('Ugo Prado').first().waitFor();
  // The name was already on the page where the person was chosen, so only the address proves that
  // the home page has opened.
  await next.waitForURL(/#\/home/);
});

test('a second factor completes only the sign-in for which it was typed', async () => {
  const [intruder, owner] = [await application.open(FORM), await application.open(FORM)];
  // Signs in one after the other, so that the sessions have a known order: the intruder's first,
  // then the owner's.
  for (const page of [intruder, owner]) {
    await signIn(page, 'bruno');
    await page.getByLabel('Informe o código').waitFor();
  }
  const { mails, sessions } = application.sandbox.world;
  await owner.getByLabel('Informe o código').fill(mails[0]!.text);
  await owner.keyboard.press('Enter');
  await owner.locator('.HeaderMenu').waitFor();
  // The code opens the owner's session, and the first one stays blocked although it belongs to the
  // same login.
  expect(sessions.map(({ is_blocked }) => is_blocked)).toEqual([true, false]);
});

test('a provider’s token reaches no partner that may receive sign-in keys', async () => {
  // Gets a page on the application's origin without starting the application, so that the changed
  // configuration is in place at its first load.
  const page = await application.open('/config.json');
  const partner = new URL(application.address.replace('localhost', 'academy.localhost'));
  await trust(partner.origin);
  // Not awaited yet, because the request is sent while the page below loads.
  const lookup = page.waitForResponse(/\/hosts\?/);
  const address = `${application.address}/#access_token=t&state=s@${partner.host}`;
  await page.goto(address);
  await lookup;
  // An unchanged address after the lookup shows that the token was not passed on to the partner
  // named in the state.
  expect(page.url()).toBe(address);
});
