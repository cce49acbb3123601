/*
 * Plays downloaded modules in a phone-sized page after the network is taken away, and checks both
 * what the page shows and what has reached the sandbox. The first two tests go from playInShell to
 * download and then switch the browser context offline, while the third blocks services by address
 * instead. One application serves the whole file, and its sandbox is reset before each test,
 * because attempt() takes the first matching attempt and would otherwise find one left by an
 * earlier test.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { type Application, startApplication } from './application';
import { readDatabase } from './readDatabase';

const COURSE = { track: '203/track/20302', round: '203/round/2030201', name: 'Mãos limpas' };
const READINGS = { track: '201/track/20103', round: '201/round/2010301', name: 'Moagem certa' };
const PHONE = { viewport: { width: 360, height: 700 }, hasTouch: true, isMobile: true };

let application: Application;
beforeAll(async () => {
  application = await startApplication({ opensOffline: true });
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

/**
 * Replaces only the part after # and keeps the path and query of the current address. The browser
 * therefore stays in the same document, which lets the first test open a module again while it is
 * offline.
 */
const open = (page: Page, place: string) => page.goto(new URL(`#/competition/${place}`, page.url()).href);

/** Opens a module by way of its track, because going back offline needs the stored track. */
async function playInShell({ track, round, name }: typeof COURSE): Promise<Page> {
  const page = await application.open('/_sandbox/shell?customerId=aurora&login=ana', PHONE);
  await page.getByText('Do grão à xícara').first().waitFor();
  await open(page, track);
  await page.getByText(name).first().waitFor();
  await open(page, round);
  return page;
}

async function download(page: Page) {
  await page.getByRole('button', { name: 'Mais opções' }).click();
  await page.getByRole('menuitem', { name: 'Fazer download' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirmar' }).click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  // The label has to appear before a test goes offline, or the download could be cut short.
  await page.getByText('Baixado neste aparelho').waitFor();
}

/** On a phone, the notification about unsent answers covers the close button. */
async function closeCourse(page: Page) {
  await page.locator('.NotificationItem').getByRole('button').click();
  await page.locator('.IframeWindow__top').getByRole('button').click();
}

/**
 * Looks the attempt up anew at each call, so that tests see its state before and after the network
 * returns. The number is the last part of COURSE.round.
 */
const attempt = () =>
  application.sandbox.world.instances
    .flatMap(({ attempts }) => attempts)
    .find(({ round_id }) => round_id === 2030201)!;

test('a downloaded course is played without a network, and counts once when there is one again', async () => {
  const page = await playInShell(COURSE);
  await download(page);
  await page.context().setOffline(true);

  // Locators are resolved at each use, so this one also finds the course after its window has been
  // closed and opened again.
  const course = page.frameLocator('.IframeWindow__iframe').frameLocator('#course').frameLocator('iframe');
  await page.getByRole('button', { name: 'Acessar' }).click();
  await course.getByRole('button', { name: 'Continuar' }).click();
  // The quotes and the accent must survive being stored and read back as well.
  await course.getByLabel('Sua anotação').fill('Lavar "já"');
  await course.getByLabel('Sua anotação').blur();
  await closeCourse(page);

  // The course continues at the same place after the learner has left the module.
  await page.getByRole('button', { name: 'Voltar' }).click();
  await page.getByText('O que ficou da higiene').first().waitFor();
  await open(page, COURSE.round);
  await page.getByRole('button', { name: 'Acessar' }).click();
  await course.getByLabel('Sua anotação').waitFor();
  expect(await course.getByLabel('Sua anotação').inputValue()).toBe('Lavar "já"');
  await course.getByRole('button', { name: 'Continuar' }).click();
  for (const right of ['Vinte segundos', 'Não, cada um', 'Pelo moinho'])
    await course.getByLabel(right).check();
  await course.getByRole('button', { name: 'Enviar respostas' }).click();
  await course.getByText('67').waitFor();
  await closeCourse(page);
  // The result is on the screen, but the sandbox must not have an answer yet. An empty array
  // matches only an empty array.
  expect(attempt()).toMatchObject({ answers: [], locations: {} });

  await page.context().setOffline(false);
  await page.reload();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirmar' }).click();
  await page.getByText('Módulo concluído!').waitFor();
  // The list is compared as a whole, so an answer that was sent twice would fail here. Its text is
  // the same 67 that the course showed offline.
  expect(attempt().answers.map(({ text }) => text)).toEqual(['67']);
  expect(decodeURI(Object.values(attempt().locations).join())).toContain('Lavar');
});

test('a downloaded document is read in a page of our own, also after a start without a network', async () => {
  const page = await playInShell(READINGS);
  await download(page);
  const text = page.frameLocator('.IframeWindow__iframe').getByText('Passou devagar');
  // The stand-in device stores the application's files during the first, online pass.
  for (const isOffline of [false, true]) {
    await page.context().setOffline(isOffline);
    // A reload keeps the address, so the page has to come back to the same module and find the
    // download there.
    await page.reload();
    await page.getByText('Baixado neste aparelho').waitFor();
    await page.getByRole('button', { name: 'Acessar' }).click();
    await text.waitFor();
  }
});

test('without a network the shell still shows the theme and the logo of the company', async () => {
  const page = await application.open('/_sandbox/shell?customerId=aurora&login=ana', PHONE);
  await page.getByText('Do grão à xícara').first().waitFor();
  await open(page, '201');
  const look = () =>
    page.evaluate(() => ({
      colour: getComputedStyle(document.documentElement).getPropertyValue('--color-1'),
      logo: document.querySelector<HTMLImageElement>('.Header__logo img')?.naturalWidth,
    }));
  await expect.poll(look).toMatchObject({ colour: '#8f3b2e', logo: expect.any(Number) });
  await page.getByText('Da flor ao fruto').first().waitFor();
  const keptFiles = async () => Object.keys(await readDatabase(page, 'orvane-look'));
  // Files are kept some time after the page has drawn them. Without this wait, the reload below
  // could come before both are stored.
  await expect
    .poll(keptFiles)
    .toEqual(
      expect.arrayContaining([
        expect.stringMatching(/theme-vyx\.css$/),
        expect.stringMatching(/logo-claro\.svg$/),
      ]),
    );

  // Blocks all services, but not the application's own files.
  await page.route(/\/(api|ws|files)\//, (route) => route.abort());
  // The connection itself stays up here, so the browser would still report that it is online. The
  // script runs before the page's own code, but only in documents that load from now on, hence the
  // reload.
  await page.addInitScript(() => Object.defineProperty(navigator, 'onLine', { get: () => false }));
  const seen = await look();
  await page.reload();
  await expect.poll(look).toEqual(seen);
});
