/*
 * Drives the activity editor in a browser and then plays the results as learners. One application
 * serves all the tests, and its sandbox is reset before each of them. The helpers form a chain:
 * `begin` opens a new form, `upload` sends a file through the media library, and `confirm` saves.
 * The tests also read and empty the sandbox's world directly, in the same process, to prepare the
 * module and to check what the browser has stored there. The activities are played in the order in
 * which they were added.
 */
import { readFile } from 'node:fs/promises';
import type { Locator, Page } from 'playwright-core';
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest';
import { zip } from '../../sandbox/kit/zip';
import { findRound } from '../../sandbox/world/rounds';
import { type Application, startApplication } from './application';
import { answerCourse, openCourse } from './playCourse';
import { playFilm } from './playFilm';

/**
 * The same number is used for looking into the world and in the editor's address, so both concern
 * one module.
 */
const ROUND = 2010105;
const MODULE = `competitionId=201&trackId=20101&roundId=${ROUND}`;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());
beforeEach(() => application.sandbox.reset());

/**
 * A function, because `application` has no value until `beforeAll` has run.
 */
const company = () => application.sandbox.world.instances[0]!;
const zipOf = (folder: string) => zip(application.sandbox.files.filesBelow(`aurora/${folder}`));
/**
 * The path is relative to the working directory, so the tests have to run from the root of the
 * project.
 */
const fileOf = (name: string) => readFile(`sandbox/assets/aurora/atividades/arquivos/${name}`);

/**
 * The wait for the spinner also passes if none is there. Steps that need a closed editor wait for
 * its button to disappear as well.
 */
async function confirm(page: Page) {
  await page.getByTestId('Modal__BtnConfirm').click();
  await page.locator('.Spinner').first().waitFor({ state: 'detached' });
}

/**
 * Leaves the form open and unsaved, so that the caller can add what its type needs before it calls
 * `confirm`.
 */
async function begin(page: Page, type: string, title: string) {
  await page.goto(`${application.address}/#/menu?editor=activity/add&${MODULE}`);
  await page.getByTestId(`ActivityFormChoose__${type}`).click();
  // The field takes text only once it has the focus, so the click comes before `fill`.
  await page.locator('#title').click();
  await page.locator('#title').fill(title);
}

/**
 * Returns the library without waiting for it to close, because that differs: it closes after a
 * film, stays open after a failed upload, and lets the user choose a file after a game. Without a
 * buffer, `name` must be a file among the sandbox's assets.
 */
async function upload(page: Page, name: string, mimeType: string, buffer?: Buffer) {
  await page.getByRole('button', { name: /^Importar/ }).click();
  const library = page.locator('.MediaLibrary');
  const file = { name, mimeType, buffer: buffer ?? (await fileOf(name)) };
  await library.locator('input[type=file]').setInputFiles(file);
  await library.getByRole('button', { name: 'Enviar' }).click();
  return library;
}

const isClosed = (library: Locator) => library.waitFor({ state: 'detached' });

async function openAsAdministrator() {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).last().click();
  return page;
}

/**
 * The text shows that the learner's start page has loaded. Only then does the address lead on to
 * the module.
 */
async function openModule(login: string) {
  const page = await application.open(`/_sandbox/enter?customerId=aurora&login=${login}`);
  await page.getByText('Do grão à xícara').first().waitFor();
  await page.goto(`${application.address}/#/competition/201/round/${ROUND}`);
  return page;
}

test('a module is filled with films, courses, a game, a class and a certificate; a learner plays it, and a guest checks the certificate', async () => {
  const { round } = findRound(company(), ROUND);
  // `round` stays the object that the sandbox works with, so activities added through the browser
  // appear in this new list.
  round.activities = [];
  const page = await openAsAdministrator();
  // Collects the methods of requests that change stored files. A request counts as soon as it is
  // sent, so the upload that fails below is included.
  const stored: string[] = [];
  page.on('request', (request) => {
    const method = request.method();
    if (/filemanager/i.test(request.url()) && method !== 'GET') stored.push(method);
  });

  await begin(page, 'video', 'O espresso de hoje');
  await upload(page, 'um-espresso.webm', 'video/webm').then(isClosed);
  // The preview shows that the form has taken over the film, so the save comes after it.
  await page.locator('video').waitFor();
  await confirm(page);

  await begin(page, 'leitura_texto', 'A ficha nova');
  await page.getByText('Enviado daqui').click();
  await upload(page, 'ficha-de-moagem.pdf', 'application/pdf').then(isClosed);
  await confirm(page);

  await begin(page, 'scorm', 'Mãos limpas');
  // Lets the first upload fail, which is the page that plays the course. The course itself follows.
  application.sandbox.faults.add({ on: 'POST /api/*/filemanager', status: 500, times: 1 });
  const library = await upload(
    page,
    'higiene.zip',
    'application/zip',
    zipOf('cursos/scorm-higiene/scormpackage'),
  );
  await page.getByText('problema ao fazer o upload dos arquivos base').waitFor();
  // The library has stayed open with the chosen file. The fault was good for one request, so
  // sending again succeeds.
  await library.getByRole('button', { name: 'Enviar' }).click();
  await isClosed(library);
  await confirm(page);

  await begin(page, 'ludica_html', 'Grão ligeiro');
  // A game is saved twice. This first save leaves the form open, which then asks for the ZIP file.
  await confirm(page);
  await page.getByText('Envie o jogo em um arquivo ZIP').waitFor();
  await page.getByText('Enquanto o jogo não tiver arquivos').waitFor();
  const files = await upload(page, 'jogo.zip', 'application/zip', zipOf('atividades/atividade35004'));
  // The library lists the content of the ZIP file. Choosing the page that starts the game closes
  // it.
  await files.getByText('grao-ligeiro.html').click();
  await isClosed(files);
  await confirm(page);

  await begin(page, 'uploadPontuacao', 'Sua foto');
  await page.getByLabel(/^Imagens/).check({ force: true });
  await confirm(page);

  await begin(page, 'presencial_qrcode', 'Aula de hoje');
  await confirm(page);
  await page.getByRole('img', { name: 'qr code' }).waitFor();
  // Film, sheet, course, game, photo and class make six, so the last activity is the class. Its
  // number is the code that the learner types in later, and it has to be read before the
  // certificate becomes the last one.
  expect(round.activities).toHaveLength(6);
  const code = String(round.activities.at(-1)!.activity_id);
  await page.getByText(code, { exact: true }).waitFor();
  await confirm(page);
  await page.getByTestId('Modal__BtnConfirm').waitFor({ state: 'detached' });

  // Goes the way of `begin` without typing a title, since a template supplies the content here.
  await page.goto(`${application.address}/#/menu?editor=activity/add&${MODULE}`);
  await page.getByTestId('ActivityFormChoose__certificado').click();
  await page.getByText('Utilizar template').click();
  await page.getByRole('combobox', { name: /^Carregar template/ }).selectOption('Certificado com verso');
  await page.getByText('passou por tudo').waitFor();
  await confirm(page);
  await page.getByTestId('Modal__BtnConfirm').waitFor({ state: 'detached' });

  // Opening and closing the editor must not change a video.
  const film = `activityId=${round.activities[0]!.activity_id}&activityTypeId=video`;
  await page.goto(`${application.address}/#/menu?editor=activity/edit&${film}`);
  await page.locator('video').waitFor();
  await page.getByTestId('Modal__BtnCancel').click();
  await page.locator('video').waitFor({ state: 'detached' });
  // Compares methods as well as their number: a PUT or DELETE, or one more POST from the editor
  // that was just cancelled, would make this fail.
  expect(stored).toEqual(Array(6).fill('POST'));

  const visitor = await openModule('ana');
  await playFilm(visitor, -1);
  await visitor.getByText('A ficha nova').first().waitFor();
  await visitor.getByTestId('Activity__Confirm').click();
  const { opened, course } = await openCourse(visitor);
  // Clicks twice, for 1 and 2, which leads from the first page to the third. Inside the loop,
  // `page` is a number and hides the administrator's page.
  for (let page = 1; page < 3; page += 1) await course.getByRole('button', { name: 'Continuar' }).click();
  await answerCourse(course);
  await course.getByText('67').waitFor();
  await opened.close();
  // A frame locator looks for its frame anew at each use, so it may be made before the game is on
  // the screen.
  const game = visitor.frameLocator('.LudicIframe iframe');
  // The game starts after it has received the player's data.
  await game.getByText('0 de 5').waitFor();
  for (let caught = 0; caught < 5; caught += 1) await game.getByRole('button').click();
  // The content is just four bytes of text. Only the name and the type say that it is an image.
  await visitor
    .locator('input[type=file]')
    .setInputFiles({ name: 'foto.png', mimeType: 'image/png', buffer: Buffer.from('foto') });
  await visitor.getByRole('button', { name: 'Enviar' }).click();
  await visitor.getByRole('button', { name: 'Digitar código de confirmação' }).click();
  await visitor.getByRole('spinbutton').pressSequentially(code);

  // The browser's own `window.print` would open a dialog and block the test.
  await visitor.context().addInitScript(() => {
    window.print = () => undefined;
  });
  await visitor.getByText(/Ana Ribeiro passou por tudo/).waitFor();
  // Starts to wait before the click, as the new page could otherwise open unnoticed.
  const [printed] = await Promise.all([
    visitor.context().waitForEvent('page'),
    visitor.getByTestId('Activity__Confirm').click(),
  ]);
  await visitor.getByText('Módulo concluído!').waitFor();
  // Keeps only the path: an address that ends in `/a/b?c` is opened as `/a/b`. It doesn't lead
  // through `/_sandbox/enter`, so nobody logs in here.
  const guest = await application.open(printed.url().replace(application.address, '').split('?')[0]);
  await guest.getByText(/Ana Ribeiro passou por tudo/).waitFor();
  const sheets = await guest.pdf({ preferCSSPageSize: true });
  // Counts the page objects in the bytes of the PDF. The `\b` leaves out `/Type /Pages`, the node
  // that holds the pages. Two sheets are the front and the back of the certificate.
  expect(sheets.toString('latin1').match(/\/Type \/Page\b/g)).toHaveLength(2);
});

test('a course of the authoring tool is published again while a learner is in it, and both versions play', async () => {
  findRound(company(), ROUND).round.activities = [];
  const page = await openAsAdministrator();
  await begin(page, 'kordex', 'Feito em casa');
  const tool = page.frameLocator('.ActivityFormKordexIFrame iframe');
  // Doesn't wait for a result, because the two calls end differently: the first turns the new
  // activity into one that is being edited, the second closes the editor.
  async function publish(title: string) {
    await tool.getByLabel('Título do curso').fill(title);
    await tool.getByRole('button', { name: 'Publicar' }).click();
  }
  await page.getByRole('tab', { name: 'Parâmetros' }).click();
  await publish('Primeira versão');
  await page.waitForURL(/activity\/edit/);
  await tool.getByText('Seu curso').waitFor();

  // This learner's page stays open while the second version is published.
  const first = await openCourse(await openModule('ana'));
  await first.course.getByRole('heading', { name: 'Primeira versão' }).waitFor();

  await publish('Segunda versão');
  await page.locator('.ActivityFormKordexIFrame').waitFor({ state: 'detached' });
  // Accepts a dialog that the reload may raise. With a listener in place, Playwright leaves the
  // answer to it, and an unanswered dialog would hold up the page.
  first.opened.on('dialog', (dialog) => dialog.accept());
  await first.opened.reload();
  await first.course.getByRole('heading', { name: 'Primeira versão' }).waitFor();
  // Goes on to the next page, to show that the older version still works beyond its first one.
  await first.course.getByRole('button', { name: 'Continuar' }).click();

  const second = await openCourse(await openModule('bruno'));
  await second.course.getByRole('heading', { name: 'Segunda versão' }).waitFor();
});

test('the authoring tool may use the clipboard, and keeps what is typed there while people use the rest of the editor', async () => {
  const page = await openAsAdministrator();
  await begin(page, 'kordex', 'Feito em casa');
  const [basic, parameters] = ['Básico', 'Parâmetros'].map((name) => page.getByRole('tab', { name }));
  await parameters!.click();
  const title = page.frameLocator('.ActivityFormKordexIFrame iframe').getByLabel('Título do curso');
  await title.fill('Pela metade');
  await basic!.click();
  await page.locator('#title').fill('Feito aqui');
  // Going back with unsaved input brings up a question, and cancelling it keeps the editor open.
  // If the tool's frame had been loaded again on the way, the half-written title would be gone.
  await page.goBack();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Cancelar' }).click();
  await parameters!.click();
  expect(await title.inputValue()).toBe('Pela metade');
  // TypeScript's own `Document` type doesn't declare `featurePolicy`, so the part used here is
  // described by hand.
  type Policy = { featurePolicy: { allowedFeatures(): string[] } };
  // Runs in the document of the title field, so it asks what the frame may do and not what the
  // page around it may do.
  const allowed = await title.evaluate(() => (document as never as Policy).featurePolicy.allowedFeatures());
  expect(allowed).toContain('clipboard-write');
});

test('an editor closes after its save, also if its preview has opened another page', async () => {
  const page = await openAsAdministrator();
  await begin(page, 'microsoft_stream', 'Aula gravada');
  const address = page.locator('#url');
  await address.click();
  // The second address replaces the first, and the preview must follow. The `?` in the selector
  // marks the end of the video's name.
  for (const video of ['um', 'dois']) {
    await address.fill(`https://web.microsoftstream.com/video/${video}`);
    await page.locator(`iframe[src*="/${video}?"]`).waitFor();
  }
  const film = page.frameLocator('.MicrosoftStreamEmbed').locator('video');
  // Navigates inside the preview, which adds a step to the browser's history that the editor
  // didn't make. Closing must not depend on going back just one step.
  await film.evaluate(() => location.assign('?outro'));
  await film.waitFor();
  await page.getByTestId('Modal__BtnConfirm').click();
  await page.getByTestId('Modal__BtnConfirm').waitFor({ state: 'detached' });
});
