/*
 * Runs the application inside frames and checks whose name appears after a reload, after Back and
 * beside an ordinary tab of the same browser. The frames belong to another site, to a page on
 * another port, or to a SCORM package in the sandbox's academy. A tab signed in as one person
 * often stays open next to frames of others, and is reloaded at the end to show that its session
 * was left alone. All tests share one application and change its files and data without a reset in
 * between.
 */
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { chromium, type FrameLocator, type Page } from 'playwright-core';
import { afterAll, beforeAll, expect, onTestFinished, test } from 'vitest';
import { findBrowser } from '../../scripts/browser.mjs';
import { PACKAGE_WINDOW } from '../../src/core/windows/packageWindow';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/**
 * Starts a browser that lets the application in another site's frame read what its tabs have stored. Some
 * people configure their browser this way.
 */
async function sharingBrowser() {
  // The settings can only be given through a profile folder, and the browser reads them when it
  // starts. The folder must therefore be filled before the launch.
  const folder = await mkdtemp(join(tmpdir(), 'orvane-frame-'));
  await mkdir(join(folder, 'Default'));
  const settings = { profile: { cookie_controls_mode: 0, block_third_party_cookies: false } };
  await writeFile(join(folder, 'Default/Preferences'), JSON.stringify(settings));
  const context = await chromium.launchPersistentContext(folder, { executablePath: findBrowser() });
  // The browser may still hold files for a moment after it has closed, so the removal is tried
  // again a few times.
  context.on('close', () => rm(folder, { recursive: true, force: true, maxRetries: 10 }));
  return context.newPage();
}

// The first value only completes the title. The second is a function, so that each browser starts
// in its own run.
test.each([
  ['refuse', () => application.open('/_sandbox')],
  ['share', sharingBrowser],
])(
  'each frame of another site has a session of its own, whether browsers %s its stored data',
  async (_, openTab) => {
    const enter = (login: string) => `${application.address}/_sandbox/enter?customerId=aurora&login=${login}`;
    const tab = await openTab();
    await tab.goto(enter('davi'));
    await tab.getByText('Davi Moreira').first().waitFor();
    const site = await tab.context().newPage();
    // setContent below replaces the content but keeps this address, so the frames are embedded by
    // the academy's site.
    await site.goto(`${application.address}/_sandbox/academy`);
    const learners = { ana: 'Ana Ribeiro', silvia: 'Sílvia Campos' };
    await site.setContent(
      Object.keys(learners)
        .map((login) => `<iframe name="${login}" src="${enter(login)}"></iframe>`)
        .join(''),
    );
    const namesShow = async () => {
      for (const [login, name] of Object.entries(learners))
        await site.frameLocator(`[name=${login}]`).getByText(name).first().waitFor();
    };
    await namesShow();
    for (const login of Object.keys(learners)) {
      await site.frame(login)!.evaluate(() => {
        // Removes the old names first. Otherwise namesShow could find them in the document that is
        // about to go, and pass before the reload has happened.
        document.body.replaceChildren();
        window.location.reload();
      });
    }
    await namesShow();
    // The tab shares its browser context with the frames, so this shows that their two sign-ins
    // did not replace its session.
    await tab.reload();
    await tab.getByText('Davi Moreira').first().waitFor();
    await tab.context().close();
  },
);

/** Follows a link inside the frame and returns with the browser's Back button. */
async function followLinkAndBack(page: Page, frame: FrameLocator) {
  // The last frame is the innermost one as long as the page has a single chain of nested frames,
  // as in both tests that call this.
  const innermost = page.frames().at(-1)!;
  await innermost.evaluate(() => window.location.assign('/app/outside/help'));
  await frame.getByText('Portal de ajuda').waitFor();
  // The frame's visit is part of the history of the whole page, so going back from the top returns
  // only the frame and leaves the page around it in place.
  await page.evaluate(() => window.history.back());
}

test('a frame that opens again by the browser’s Back starts without a session', async () => {
  const enter = `${application.address}/_sandbox/enter?customerId=aurora&login=ana`;
  application.sandbox.files.save('_academy/frame.html', Buffer.from(`<iframe src="${enter}"></iframe>`));
  const page = await application.open('/_sandbox/academy');
  const site = page.url();
  const frame = page.frameLocator('iframe');
  await page.goto(`${site}/course/frame.html`);
  await frame.getByText('Ana Ribeiro').first().waitFor();
  await followLinkAndBack(page, frame);
  await frame.getByText('Ana Ribeiro').first().waitFor();
  // This time the whole page is left, not just the frame. The Back inside the frame kept Ana's
  // session, this one must not.
  await page.goto(site);
  await page.goBack();
  await frame.getByText('Boas-vindas').waitFor();
  await page.context().close();
});

test('a SCORM package that opens the application leaves the device’s own session as it is', async () => {
  const enter = (login: string) => `${application.address}/_sandbox/enter?customerId=aurora&login=${login}`;
  const tab = await application.open('/_sandbox/enter?customerId=aurora&login=davi');
  const site = await tab.context().newPage();
  // The page around the frame differs from the application only by its port. For browsers both are the same
  // site, so the frame can read what the application's tabs have stored.
  const frame = `<iframe name="${PACKAGE_WINDOW}" src="${enter('ana')}"></iframe>`;
  const beside = createServer((_, answer) => answer.setHeader('content-type', 'text/html').end(frame));
  // Port 0 lets the system choose a free port. It is known only once the server listens, and is
  // read from its address below.
  await new Promise<void>((resolve) => beside.listen(0, resolve));
  // Registered before the first step that can fail, so the server is closed then, too.
  onTestFinished(() => void beside.close());
  await site.goto(`http://localhost:${(beside.address() as AddressInfo).port}/`);
  await site.frameLocator('iframe').getByText('Ana Ribeiro').first().waitFor();
  await tab.reload();
  await tab.getByText('Davi Moreira').first().waitFor();
  await tab.context().close();
});

/**
 * These numbers must agree with the sandbox's data: the environment is found by the first and
 * linked to the group with the second.
 */
const COLD_COFFEE = 207;
const CAFES = 12;
const SETTINGS = '_academy/credentials.json';

/** Completes a new learner's profile and terms, then all modules of the environment. */
async function finishColdCoffee(course: FrameLocator) {
  await course.getByLabel('Café preferido').selectOption('Coado');
  await course.getByRole('button', { name: 'Salvar' }).click();
  await course.getByRole('button', { name: 'Aceito', exact: true }).click();
  const answers = ['De doze a dezoito horas', '30 gramas', 'Esse café é mais ácido'];
  // Answers are matched to modules by position: place 0 opens the first module and picks the first
  // answer. Continue must lead back to the list before the next turn can click its module.
  for (const [place, answer] of answers.entries()) {
    await course.locator('.Round').nth(place).click();
    await course.getByText(answer).click();
    await course.getByTestId('Activity__Confirm').click();
    await course.getByRole('alertdialog').getByRole('button').click();
    await course.getByTestId('ActivityResult__Continue').click();
  }
}

test('a SCORM package signs in another system’s learners and tells it who has finished, until it is switched off', async () => {
  const { world, files } = application.sandbox;
  const { environments } = world.instances[0]!;
  // The package gives its learners this group, and the link makes the environment visible to them.
  environments.find(({ record }) => record.competition_id === COLD_COFFEE)!.group_ids = [CAFES];

  const admin = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
  });
  await admin.getByRole('button', { name: 'Ativar área administrativa' }).click();
  // Only the part after # changes, so the administrator's page is not loaded again. The command is
  // passed as an argument because the inner function runs in the page and cannot see the test's
  // variables.
  const openEditor = (command: string) =>
    admin.evaluate((editor) => {
      window.location.hash = `#/menu?editor=${editor}`;
    }, command);
  await openEditor('integrate/scorm');
  await admin.getByRole('button', { name: 'Escolher grupos e trilhas' }).click();
  await admin.getByText('Cafeterias').click();
  await admin.getByRole('spinbutton', { name: 'Café gelado' }).press('ArrowRight');
  // The wait starts before the click so that the download cannot be missed. It is awaited further
  // down, where path() also waits for the file to be complete.
  const downloading = admin.waitForEvent('download');
  await admin.getByRole('button', { name: 'Baixar pacote' }).click();

  const office = await application.open('/_sandbox/academy');
  await office.getByLabel('Pacote SCORM 1.2').setInputFiles(await (await downloading).path());
  await office.getByRole('button', { name: 'Receber pacote' }).click();
  const open = async (name: string, way = 'Abrir curso') => {
    const page = await office.context().newPage();
    await page.goto(office.url());
    await page.getByRole('link', { name }).click();
    // Must start listening before the click, as the new window may open at once. For the way
    // inside the page there is nothing to wait for, and popup stays undefined.
    const popup = way === 'Abrir curso' ? undefined : page.waitForEvent('popup');
    await page.getByRole('button', { name: way }).click();
    return { page, popup: await popup };
  };
  const statusOf = (page: Page) => page.getByRole('status').innerText();

  const breno = await open('Matos,Breno');
  // The outer frame holds the package and the inner one the application. In a window of its own
  // the package is the page itself, so Ana's check below goes through one frame only.
  await finishColdCoffee(breno.page.frameLocator('iframe').frameLocator('iframe'));
  // The package reports after the last module is done, so the status may take a moment to change.
  await expect.poll(() => statusOf(breno.page)).toBe('completed');

  const ana = await open('Ribeiro,Ana', 'Abrir em nova janela');
  await ana.popup!.frameLocator('iframe').getByText('Ana Ribeiro').waitFor();
  await ana.popup!.close();
  await expect.poll(() => statusOf(ana.page)).toBe('incomplete');

  const tab = await office.context().newPage();
  await tab.goto(`${application.address}/_sandbox/enter?customerId=aurora&login=davi`);
  await tab.getByText('Davi Moreira').first().waitFor();
  const settings = JSON.parse(String(Buffer.from(files.read(SETTINGS)!.bytes)));
  // Keeps the token and the other settings of the installed package and changes only how it opens
  // the application.
  files.save(SETTINGS, Buffer.from(JSON.stringify({ ...settings, openNewWindow: true })));
  // Clears what the academy remembers. Otherwise the completed status from Breno's first visit
  // would satisfy the check below without a new report.
  world.academy.lessons = {};
  // The filter passes over the page that open() makes itself, because that one is still blank when
  // the event comes.
  const opening = office.context().waitForEvent('page', (page) => page.url().startsWith(application.address));
  const again = await open('Matos,Breno');
  const opened = await opening;
  await opened.getByText('100%').waitFor();
  // Nothing is played this time: the modules finished before are enough for the package to report
  // completion again.
  await expect.poll(() => statusOf(again.page)).toBe('completed');
  await opened.reload();
  await opened.getByText('Breno Matos').first().waitFor();
  await tab.reload();
  await tab.getByText('Davi Moreira').first().waitFor();

  await openEditor('integrate/orvane/all');
  await admin.getByRole('row', { name: /SCORM/ }).getByRole('checkbox').check();
  await admin.getByRole('button', { name: 'Desativar selecionadas' }).click();
  await admin.getByRole('alertdialog').getByRole('button', { name: 'Confirmar' }).click();
  // Clara may only open the course once the table shows the integration as switched off, or she
  // could still get in.
  await admin.getByRole('row', { name: /SCORM.*Desativada/ }).waitFor();
  const clara = await open('Diniz,Clara');
  await clara.page
    .frameLocator('iframe')
    .frameLocator('iframe')
    .getByText(/^Ocorreu um erro/)
    .waitFor();
  await expect.poll(() => statusOf(clara.page)).toBe('incomplete');
});

/** Downloads a package as an administrator and installs it in the stand-in for another learning system. */
async function takeInPackage() {
  // Reaches through requests what the test above does by hand: creates the integration, copies the
  // package's files and writes its settings with the token from the response.
  const { files, signIn } = application.sandbox;
  const { access_token } = signIn('aurora', 'marina');
  const made = await fetch(`${application.address}/api/aurora/integrations/scorm/scorm1`, {
    method: 'PUT',
    headers: { authorization: `Bearer ${access_token}`, 'content-type': 'application/json' },
    body: JSON.stringify({
      name: 'SCORM',
      group_ids: [CAFES],
      tracks: [{ track_id: 20204, game_profile_id: 2 }],
    }),
  });
  const { token } = (await made.json()).result;
  // The path is relative to the folder in which the tests are started, and the package must have
  // been built before.
  const folder = 'dist/components/scormIntegrationPackage';
  for (const name of await readdir(folder))
    files.save(`_academy/${name}`, await readFile(join(folder, name)));
  const { address } = application;
  const credentials = { token, customer_id: 'aurora', tracks: [{ trackId: 20204 }] };
  const addresses = { ORVANE_API_URL: `${address}/api/`, ORVANE_WEBAPP_URL: `${address}/` };
  // Written after the files are copied, so it takes precedence over a file of the same name in the
  // package's folder.
  files.save(SETTINGS, Buffer.from(JSON.stringify({ ...credentials, ...addresses })));
}

test('a second learner on the same device gets their own session, also by the browser’s Back', async () => {
  await takeInPackage();
  const page = await application.open('/_sandbox/academy');
  const office = page.url();
  // The route below reads this at each request. Changing it later makes the same address serve
  // another learner.
  let learner = ['ana', 'Ribeiro,Ana'];
  // Plays the part of a learning system. A SCORM 1.2 package looks for an object named API in the
  // windows around it, so the script comes before the frame. The loop adds LMSInitialize,
  // LMSSetValue, LMSCommit and LMSFinish, which just report success, and unknown elements give an
  // empty text.
  await page.route('**/academy/current', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: `<script>
        const [id, name] = ${JSON.stringify(learner)};
        const known = { 'cmi.core.student_id': id, 'cmi.core.student_name': name };
        const API = { LMSGetValue: (element) => known[element] ?? '' };
        for (const call of ['Initialize', 'SetValue', 'Commit', 'Finish']) API['LMS' + call] = () => 'true';
        window.API = API;
      </script><iframe src="/_sandbox/academy/course/scorm.html"></iframe>`,
    }),
  );
  const course = page.frameLocator('iframe').frameLocator('iframe');
  await page.goto(`${office}/current`);
  await course.getByText('Ana Ribeiro').first().waitFor();
  await followLinkAndBack(page, course);
  await course.getByText('Ana Ribeiro').first().waitFor();
  await page.goto(office);
  learner = ['silvia', 'Campos,Sílvia'];
  // Slows the sign-in down so that its message can be seen. It proves that the package signs
  // Sílvia in instead of going on with Ana's session.
  application.sandbox.faults.add({ on: 'POST /api/*/integrations/scorm/signIn', delay: 1000 });
  await page.goBack();
  await course.getByText('Autenticando').waitFor();
  await course.getByText('Sílvia Campos').first().waitFor();
  await page.context().close();
});
