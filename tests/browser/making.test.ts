import { readFile } from 'node:fs/promises';
import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findRound } from '../../sandbox/world/rounds';
import { type Application, startApplication } from './application';

const ROUND = 2010105;
const MODULE = `competitionId=201&trackId=20101&roundId=${ROUND}`;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

const company = () => application.sandbox.world.instances[0]!;
const fileOf = (name: string) => readFile(`sandbox/assets/aurora/atividades/arquivos/${name}`);

async function confirm(page: Page) {
  await page.getByTestId('Modal__BtnConfirm').click();
  await page.locator('.Spinner').first().waitFor({ state: 'detached' });
}

async function begin(page: Page, type: string, title: string) {
  await page.goto(`${application.address}/#/menu?editor=activity/add&${MODULE}`);
  await page.getByTestId(`ActivityFormChoose__${type}`).click();
  await page.locator('#title').click();
  await page.locator('#title').fill(title);
}

async function upload(page: Page, name: string, mimeType: string) {
  await page.getByRole('button', { name: /^Importar/ }).click();
  const library = page.locator('.MediaLibrary');
  await library.locator('input[type=file]').setInputFiles({ name, mimeType, buffer: await fileOf(name) });
  await library.getByRole('button', { name: 'Enviar' }).click();
  await library.waitFor({ state: 'detached' });
}

test('a module is filled with a film, a document, a task and a class, and a learner plays all of it', async () => {
  const { round } = findRound(company(), ROUND);
  round.activities = [];
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).last().click();
  const stored: string[] = [];
  page.on('request', (request) => {
    const method = request.method();
    if (/filemanager/i.test(request.url()) && method !== 'GET') stored.push(method);
  });

  await begin(page, 'video', 'O espresso de hoje');
  await upload(page, 'um-espresso.webm', 'video/webm');
  await page.locator('video').waitFor();
  await confirm(page);

  await begin(page, 'leitura_texto', 'A ficha nova');
  await page.getByText('Enviado daqui').click();
  await upload(page, 'ficha-de-moagem.pdf', 'application/pdf');
  await confirm(page);

  await begin(page, 'uploadPontuacao', 'Sua foto');
  await page.getByLabel(/^Imagens/).check({ force: true });
  await confirm(page);

  await begin(page, 'presencial_qrcode', 'Aula de hoje');
  await confirm(page);
  await page.getByRole('img', { name: 'qr code' }).waitFor();
  expect(round.activities).toHaveLength(4);
  const code = String(round.activities.at(-1)!.activity_id);
  await page.getByText(code, { exact: true }).waitFor();
  await confirm(page);
  await page.getByTestId('Modal__BtnConfirm').waitFor({ state: 'detached' });

  // Whoever only looks at a film changes nothing about it.
  const film = `activityId=${round.activities[0]!.activity_id}&activityTypeId=video`;
  await page.goto(`${application.address}/#/menu?editor=activity/edit&${film}`);
  await page.locator('video').waitFor();
  await page.getByTestId('Modal__BtnCancel').click();
  await page.locator('video').waitFor({ state: 'detached' });
  expect(stored).toEqual(['POST', 'POST']);

  const visitor = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await visitor.getByText('Do grão à xícara').first().waitFor();
  await visitor.goto(`${application.address}/#/competition/201/round/${ROUND}`);
  await visitor.locator('video').evaluate((film: HTMLVideoElement) => {
    film.currentTime = film.duration - 1;
    return film.play();
  });
  await visitor.getByText('A ficha nova').first().waitFor();
  await visitor.getByTestId('Activity__Confirm').click();
  await visitor
    .locator('input[type=file]')
    .setInputFiles({ name: 'foto.png', mimeType: 'image/png', buffer: Buffer.from('foto') });
  await visitor.getByRole('button', { name: 'Enviar' }).click();
  await visitor.getByRole('button', { name: 'Digitar código de confirmação' }).click();
  await visitor.getByRole('spinbutton').pressSequentially(code);
  await visitor.getByText('Módulo concluído!').waitFor();
});
