/*
 * Follows questions on the board from the draft to the answer, and checks how a company's embedded
 * app receives its session. People open the application in browser contexts of their own, as if on
 * separate devices, and meet only through the shared sandbox; tabs of one context share what the
 * browser stores. Nothing is reset between tests, so new questions need texts that can't be
 * confused with those of other tests.
 */
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

/**
 * Only Marina may load the administration's files. If another person's page requests one, `stop`
 * throws at the end of the file.
 */
async function openBoard(login: string, width = 1440): Promise<Page> {
  const page = await application.open(`/_sandbox/enter?customerId=aurora&login=${login}`, {
    viewport: { width, height: 800 },
    isAdministrator: login === 'marina',
  });
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/201/directchannel`);
  await page.getByText('Existe uma receita da casa').waitFor();
  return page;
}

/**
 * `hasText` ignores case and searches the whole element, so a question can also be found by the
 * text of its answer.
 */
const questionIn = (page: Page, text: string) => page.locator('.DirectChannelQuestion', { hasText: text });

test('a question stays after a failed upload; then it is sent, answered, found and discussed', async () => {
  const ana = await openBoard('ana', 360);
  const ask = ana.getByRole('region', { name: 'Faça sua pergunta' });
  const text = ask.getByRole('textbox');
  await text.fill('Qual peneira separa o café moca?');
  await ask.locator('input[type=file]').setInputFiles({
    name: 'peneira #17 (nova).txt',
    mimeType: 'text/plain',
    buffer: Buffer.from('Peneira 17'),
  });
  await ask.getByLabel('Tipo').selectOption('Dúvida');
  await ask.getByLabel('Assunto').selectOption('Grãos e torra');

  // The upload fails once. The question must then keep its text and its file, so that the second
  // click on “Enviar” is enough.
  application.sandbox.faults.add({ on: 'POST /api/aurora/filemanager', status: 500 });
  await ask.getByRole('button', { name: 'Enviar' }).click();
  await ana.locator('.NotificationItem--error').waitFor();
  expect(await text.inputValue()).toBe('Qual peneira separa o café moca?');
  await ask.getByText('peneira #17 (nova).txt').waitFor();
  await ask.getByRole('button', { name: 'Enviar' }).click();

  const file = questionIn(ana, 'café moca').getByRole('link', { name: 'peneira #17 (nova).txt' });
  // The file's name contains a space, brackets and `#`. If the link didn't encode the `#`, the
  // path would end there and the request would miss the file. Only the path is used, because the
  // link may name another host than the application's address.
  const { pathname } = new URL((await file.getAttribute('href')) ?? '');
  const stored = await ana.request.get(application.address + pathname);
  expect(await stored.text()).toBe('Peneira 17');
  await expect.poll(() => text.inputValue()).toBe('');

  const marina = await openBoard('marina');
  const asked = questionIn(marina, 'café moca');
  await asked.getByRole('button', { name: /^Responder/ }).click();
  // Types without choosing a field, so the button “Responder” must have moved the focus into the
  // answer.
  await marina.keyboard.type('A de furo oblongo, número 11.');
  // Makes the answer visible to others; Nara's search below depends on it.
  await asked.getByLabel('Quem pode ver a resposta').selectOption('Para todos');
  await asked.getByRole('button', { name: 'Salvar' }).click();
  await asked.getByText('Respondida').waitFor();

  const nara = await openBoard('nara', 768);
  const search = nara.getByRole('searchbox', { name: 'Buscar' });
  // The word occurs only in Marina's answer, and there in small letters. The search must therefore
  // cover answers and ignore case.
  await search.fill('OBLONGO');
  await search.press('Enter');
  const found = questionIn(nara, 'número 11');
  // Waits until a question that doesn't match has gone. Otherwise, the next steps could work on
  // the list as it was before the search.
  await nara.getByText('Existe uma receita da casa').waitFor({ state: 'detached' });
  await found.getByRole('button', { name: /^Responder/ }).click();
  await nara.keyboard.type('Pendurei a nossa ao lado da balança.');
  await found.getByRole('button', { name: 'Salvar' }).click();
  await found.getByText(/Respondido por Nara Pires/).waitFor();
  expect(await search.inputValue()).toBe('OBLONGO');
});

test('a company’s own app gets the session that it asks for, and a page of another origin does not', async () => {
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=rafael');
  await page.getByRole('link', { name: 'Canal da Veloz' }).click();
  const frame = page.frameLocator('.ExternalApp__iframe');
  await frame.getByText('Conectado: pessoa 301, veloz').waitFor();

  // Opens the company's app at another origin, which the platform doesn't know.
  const stranger = application.address.replace('localhost', '127.0.0.1');
  // Navigates from inside the frame. Server and port stay the same, but another host name makes it
  // another origin.
  await frame.locator('body').evaluate((_, origin) => {
    location.href = origin + location.pathname;
  }, stranger);
  await frame.getByText('Esperando a plataforma').waitFor();
  // Nothing signals that a session was not sent, so the test gives it half a second to arrive and
  // then checks that the text is unchanged.
  await page.waitForTimeout(500);
  expect(await frame.locator('#who').innerText()).toBe('Esperando a plataforma');
});

test('a question that is not sent yet is the same in two tabs, and outlasts both', async () => {
  const page = await openBoard('ana');
  const context = page.context();
  const url = page.url();
  const textIn = (tab: Page) => tab.getByRole('textbox', { name: 'O que você quer perguntar?' });
  // A second tab has to come from the same context; `application.open` would create a new one with
  // separate storage.
  const other = await context.newPage();
  await other.goto(url);
  await textIn(other).waitFor();
  await textIn(page).fill('Quanto dura um moinho?');
  await expect.poll(() => textIn(other).inputValue()).toBe('Quanto dura um moinho?');

  // Closes both tabs before opening another, so that the text can't come from a tab that is still
  // open.
  await Promise.all([page.close(), other.close()]);
  const later = await context.newPage();
  await later.goto(url);
  await expect.poll(() => textIn(later).inputValue()).toBe('Quanto dura um moinho?');
});
