/*
 * Checks which company's script and session a window gets, depending on the host, the link and the
 * kind of window. Each company gets a script that writes its id into the page, so the tests can
 * read from the page whose script has run. The sandbox's answer to "GET /api/hosts" decides whose
 * host it is, and faults replace, delay or refuse that answer. Windows opened from a page share
 * its cookies, so the key of the first session is compared before and after.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { PACKAGE_WINDOW } from '../../src/core/windows/packageWindow';
import { type Application, startApplication } from './application';
import { offlineCopy } from './offlineCopy';

/** Café Aurora's own host. Companies share localhost. */
const HOST = '127.0.0.1';
const HOME = 'Do grão à xícara';

let application: Application;
beforeAll(async () => {
  application = await startApplication({ opensOffline: true });
});
afterAll(() => application.stop());
beforeEach(() => {
  const { sandbox } = application;
  // Has to come before the scripts are saved, so that it can't undo them.
  sandbox.reset();
  for (const { customer_id } of sandbox.world.instances) {
    // Adds to what is already there: the first run turns undefined into ['aurora'], and a run of
    // another company's script after it gives ['aurora', 'veloz']. A script that runs twice leaves
    // its id twice, so the tests also notice repeated runs.
    const script = `<script>window.scripts = [window.scripts, '${customer_id}'].flat().filter(Boolean)</script>`;
    sandbox.files.save(`${customer_id}/custom/customjs-vyx.txt`, Buffer.from(script));
  }
});

/** Companies whose scripts the page has run. */
const scripts = (page: Page) => page.evaluate(() => (window as { scripts?: string[] }).scripts ?? []);
/**
 * Gives undefined if the page has no such cookie.
 */
const keyInUse = (page: Page) => page.evaluate(() => /orvaneAuthKey=([^;]+)/.exec(document.cookie)?.[1]);

/**
 * Only the host's name changes. The port stays, so both names lead to the same server.
 */
const addressAt = (host: string) => application.address.replace('localhost', host);

/** Address that signs in to another company than Café Aurora. */
const foreignLink = (host: string) =>
  `${addressAt(host)}/#/login?key=${application.sandbox.signIn('veloz', 'rafael').key}`;

/**
 * The name matters: "_blank" gives an ordinary window, while a name that starts with
 * PACKAGE_WINDOW marks one that belongs to a package. The wait for the popup begins before the
 * window opens, or its event could be missed.
 */
async function openIn(page: Page, address: string, name: string): Promise<Page> {
  const opening = page.waitForEvent('popup');
  await page.evaluate(([url, target]) => void window.open(url, target), [address, name] as const);
  return opening;
}

/** Frames a page in another site, as other learning systems do. */
async function frameElsewhere(address: string): Promise<Page> {
  // The outer page has another host name than the framed one, so the browser treats the frame as
  // foreign.
  const page = await application.open('/_sandbox/academy', { host: 'academy.localhost' });
  await page.evaluate((src) => {
    document.body.innerHTML = `<iframe src="${src}" style="width: 1200px; height: 800px"></iframe>`;
  }, address);
  return page;
}

test('on a company’s own host, another company’s key signs nobody in, and loads nothing of that company', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', { host: HOST });
  await page.getByText(HOME).first().waitFor();
  const own = await keyInUse(page);
  const requests: string[] = [];
  // Listens on the whole context, because the requests of the windows opened below don't belong to
  // this page.
  page.context().on('request', (request) => requests.push(request.url()));

  const besides = await openIn(page, foreignLink(HOST), '_blank');
  await besides.getByText('A conta que já estava aberta continua.').waitFor();
  await besides.getByText(HOME).first().waitFor();
  // An ordinary window goes on with the open account, but a package's window asks for the password
  // instead.
  const ofPackage = await openIn(page, foreignLink(HOST), `${PACKAGE_WINDOW}1`);
  await ofPackage.getByTestId('LoginFormAuth__Password').waitFor();

  for (const tab of [besides, ofPackage]) await expect.poll(() => scripts(tab)).toEqual(['aurora']);
  expect(requests.filter((address) => /veloz/i.test(address))).toEqual([]);
  expect(await keyInUse(page)).toBe(own);
});

test('a company’s own host opens for its people, also with the id in upper case, offline, and in another system’s frame', async () => {
  const { faults, signIn } = application.sandbox;
  // Not an error but a changed answer: the id comes as "AURORA", and the script of "aurora" must
  // still run.
  faults.add({ on: 'GET /api/hosts', status: 200, body: { result: { customer_id: 'AURORA' } } });
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', { host: HOST });
  await page.getByText(HOME).first().waitFor();
  const form = await openIn(page, `${addressAt(HOST)}/#/loginform`, '_blank');
  await expect.poll(() => scripts(form)).toEqual(['aurora']);
  expect(await keyInUse(page)).toBeTruthy();
  // The reload below has no network, so it needs the copy to be complete first.
  await expect.poll(() => offlineCopy(page)).toBeTruthy();
  await page.context().setOffline(true);
  await page.reload();
  await page.getByText(HOME).first().waitFor();
  await expect.poll(() => scripts(page)).toEqual(['aurora']);

  const framing = await frameElsewhere(`${addressAt(HOST)}/#/login?key=${signIn('aurora', 'ana').key}`);
  await framing.frameLocator('iframe').getByText(HOME).first().waitFor();
  // The first frame is the page itself, the second is the one inside it.
  await expect.poll(() => framing.frames()[1]!.evaluate('window.scripts')).toEqual(['aurora']);
});

test('while the service does not tell whose host it is, the page opens without a company’s script', async () => {
  // The answer takes 7 seconds, and the home page has to show without it.
  application.sandbox.faults.add({ on: 'GET /api/hosts', delay: 7000 });
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', { host: HOST });
  // Set up before the wait for the home page, so that the answer can't slip by in the meantime.
  const told = page.waitForResponse(/\/hosts\?/);
  await page.getByText(HOME).first().waitFor();
  await told;
  // Checked after the answer has come: a late answer doesn't bring the script into a page that is
  // already open. Only the reload does.
  expect(await scripts(page)).toEqual([]);
  await page.reload();
  await expect.poll(() => scripts(page)).toEqual(['aurora']);
});

test('while the service is down, another company’s link opens the form of the host’s company and ends no session', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana', { host: HOST });
  // Once the script has run, this browser has been told whose host it is. The service fails only
  // after that.
  await expect.poll(() => scripts(page)).toEqual(['aurora']);
  const own = await keyInUse(page);
  // Four requests fail, so a quick second attempt doesn't help either. The wait for the script is
  // longer for the same reason.
  application.sandbox.faults.add({ on: 'GET /api/hosts', status: 503, times: 4 });
  const form = await openIn(page, `${addressAt(HOST)}/#/loginform?customerId=veloz`, '_blank');
  await expect.poll(() => scripts(form), { timeout: 15_000 }).toEqual(['aurora']);
  expect(await keyInUse(page)).toBe(own);
});

test('hosts without a company serve all companies, and a deployment for one company serves only that one', async () => {
  const { faults } = application.sandbox;
  faults.add({ on: 'GET /api/hosts', status: 404, body: { count: 0, errors: [] }, times: 9 });
  // Cuts the host off the link, because the host is given separately.
  const shared = await application.open(foreignLink(HOST).slice(addressAt(HOST).length), { host: HOST });
  await shared.locator('.HeaderMenu').waitFor();
  await expect.poll(() => scripts(shared)).toEqual(['veloz']);
  // The host gets a company.
  faults.clear();
  // The session of the other company doesn't survive: the host now belongs to Café Aurora, whose
  // form asks for a password.
  await shared.reload();
  await shared.getByTestId('LoginFormAuth__Password').waitFor();
  await expect.poll(() => scripts(shared)).toEqual(['aurora']);

  const config = await (await shared.request.get(`${application.address}/config.json`)).json();
  // Keeps the real configuration and adds one field. The capital letter checks that the id is
  // compared without regard to case.
  const body = { ...config, exclusiveAppCustomerId: 'Aurora' };
  faults.add({ on: 'GET /config.json', status: 200, body, times: 9 });
  const exclusive = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await exclusive.getByText(HOME).first().waitFor();
  const refused = await openIn(exclusive, foreignLink('localhost'), '_blank');
  await refused.getByText('A conta que já estava aberta continua.').waitFor();
  await expect.poll(() => scripts(refused)).toEqual(['aurora']);
});

test('on a host that companies share, no script runs in the windows and frames of other systems', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.getByText(HOME).first().waitFor();
  const own = await keyInUse(page);
  const session = await openIn(page, foreignLink('localhost'), `${PACKAGE_WINDOW}1`);
  await session.locator('.HeaderMenu').waitFor();
  const form = await openIn(
    page,
    `${application.address}/#/loginform?customerId=veloz`,
    `${PACKAGE_WINDOW}2`,
  );
  await form.getByTestId('LoginFormAuth__Password').waitFor();
  const framing = await frameElsewhere(foreignLink('localhost'));
  await framing.frameLocator('iframe').locator('.HeaderMenu').waitFor();

  for (const place of [session, form, framing.frames()[1]!]) {
    // To show that something doesn't happen, the test has to wait until nothing more is loading. A
    // script that came late would otherwise go unnoticed.
    await place.waitForLoadState('networkidle');
    expect(await place.evaluate('window.scripts')).toBeUndefined();
  }
  expect(await keyInUse(page)).toBe(own);
});
