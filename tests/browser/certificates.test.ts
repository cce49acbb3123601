/*
 * Follows certificates from the last module of a track to the printed sheet, through the pages of
 * learners, administrators and visitors without a session. Printing opens a dialog in a real
 * browser, so tests that print replace `window.print` before the page that calls it loads. The
 * result is then checked in a PDF, a ZIP archive or the sandbox's data. The application is shared
 * and isn't reset, so changes to a certificate remain for later tests.
 */
import { readFile } from 'node:fs/promises';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { buildCertificatePrintUrl } from '~/core/certificates/certificatePrintUrl';
import { setAppConfig } from '~/core/config';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('the last module of a track brings its certificate, which visitors can check', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(`${application.address}/#/competition/202/track/20201`);
  // A locator is only a description; it is used below both for the button's absence and, after the
  // module, for the click.
  const offer = page.getByRole('button', { name: 'Imprimir certificado' });
  await page.getByRole('button', { name: /Fechar o pedido/ }).click();
  // Before the module is finished, the track must not offer a certificate.
  expect(await offer.count()).toBe(0);
  await page.getByText('Iniciar módulo').click();

  for (const activity of [1, 2, 3]) {
    await page.getByRole('group', { name: `Atividade ${activity} de 3` }).waitFor();
    // Takes the first answer, whether it is right or not.
    await page.locator('.QuizAnswer').first().click();
    await page.getByTestId('Activity__Confirm').click();
    const word = page.getByRole('alertdialog').getByRole('button');
    const result = page.getByText('Módulo concluído!');
    // A confirmed answer leads either to a dialog or straight to the result. Waiting for whichever
    // comes first avoids hanging on one that never appears.
    await word.or(result).first().waitFor();
    if (await word.count()) await word.click();
  }
  await page.getByTestId('ActivityResult__Continue').click();

  // The browser's own `window.print` would open a dialog and block the test.
  await page.context().addInitScript(() => {
    window.print = () => document.body.setAttribute('data-printed', 'true');
  });
  // Starts to wait before the click takes effect; otherwise the new tab could open unnoticed.
  const [printed] = await Promise.all([page.context().waitForEvent('page'), offer.click()]);
  await printed.locator('[data-printed]').waitFor();

  // Leaves the path without its query, so the visitor's page can't take anything from the
  // parameters of the printed one.
  const address = printed.url().replace(application.address, '').split('?')[0];
  // Opens in a new context, which doesn't have Ana's session.
  const visitor = await application.open(address);
  await visitor.getByText(/Ana Ribeiro concluiu a trilha Primeiros cinco minutos/).waitFor();
  const sheets = await visitor.pdf({ preferCSSPageSize: true });
  // Counts the sheets in the PDF's source. The `\b` keeps `/Type /Pages`, the node that groups the
  // pages, from being counted.
  expect(sheets.toString('latin1').match(/\/Type \/Page\b/g)).toHaveLength(1);
});

test('a learner opens the certificate that an administrator has designed, and a whole track’s are printed except an unreadable one', async () => {
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=camila', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).last().click();
  await page.goto(`${application.address}/#/menu?editor=certificate/edit&certificateId=2`);
  const title = page.getByRole('textbox', { name: /^Título/ });
  await title.click();
  await title.fill('Entregador do ano');
  await page.getByRole('button', { name: /^Importar Plano de fundo do certificado/ }).click();
  await page.getByRole('tab', { name: 'Biblioteca de mídia' }).click();
  await page.getByRole('button', { name: 'certificate03.jpg' }).first().click();
  // The next picture is chosen in an element of the same class, so the first library has to be
  // gone before it opens.
  await page.locator('.MediaLibrary').waitFor({ state: 'detached' });
  await page.getByRole('button', { name: /^Importar Plano de fundo do verso/ }).click();
  const back = { name: 'verso.png', mimeType: 'image/png', buffer: Buffer.from('verso') };
  await page.locator('.MediaLibrary input[type=file]').setInputFiles(back);
  await page.locator('.MediaLibrary').getByRole('button', { name: 'Enviar' }).click();
  await page.locator('.MediaLibrary').waitFor({ state: 'detached' });
  await page.getByRole('combobox', { name: /^Posição do QR Code/ }).selectOption('Topo-direita');
  await page.getByTestId('Modal__BtnConfirm').click();
  // The button disappears with its window after saving; reading the stored certificate earlier
  // could still give the old values.
  await page.getByTestId('Modal__BtnConfirm').waitFor({ state: 'detached' });
  const [template] = application.sandbox.world.instances[1]!.certificates;
  // A picture from the library is stored by its file name alone, and the position “Topo-direita”
  // as the number 2.
  expect(template).toMatchObject({ background_url: 'certificate03.jpg', qrcode_position_id: 2 });

  const learner = await application.open('/_sandbox/enter?customerId=veloz&login=adriana.almeida');
  await learner.getByText('Entregas no interior').first().waitFor();
  // The learner's certificate opens in another tab, so the replacement is set on the context,
  // which covers pages opened later.
  await learner.context().addInitScript(() => {
    window.print = () => undefined;
  });
  await learner.goto(`${application.address}/#/competition/404/track/40401`);
  const [opened] = await Promise.all([
    learner.context().waitForEvent('page'),
    learner.getByRole('button', { name: 'Imprimir certificado' }).click(),
  ]);
  await opened.getByRole('heading', { name: 'Entregador do ano' }).waitFor();
  await opened.locator('.CertificateView__first-page__content--qrcode-top-right svg').waitFor();
  // Reads the `src` property, which is a full address, so the patterns below only check how it
  // ends. The uploaded back is stored under a new name, not as `verso.png`.
  const pictures = await opened
    .locator('.CertificateView img')
    .evaluateAll((images) => images.map((image) => (image as HTMLImageElement).src));
  expect(pictures).toEqual([
    expect.stringMatching(/\/files\/veloz\/certificados\/certificate03\.jpg$/),
    expect.stringMatching(/\/files\/veloz\/certificados\/verseBackgroundUrl_\d+\.jpg$/),
  ]);

  await page.goto(`${application.address}/#/menu?editor=certificate/print&competitionId=404&trackId=40401`);
  const all = page.getByRole('button', { name: 'Imprimir todos' }).first();
  await all.waitFor();
  // Counting from 0, this is the fourth person in the table. Number and name are read from the
  // page, so the test doesn't depend on who stands there.
  const [id, name = ''] = await page.locator('.TableRow--body').nth(3).locator('td').allInnerTexts();
  application.sandbox.faults.add({ on: `GET /api/*/certificates/user/${id}`, status: 500 });
  const [download] = await Promise.all([page.waitForEvent('download'), all.click()]);
  const file = (await readFile(await download.path())).toString('utf8');
  // A ZIP archive keeps the names of its entries uncompressed, so they can be found in the raw
  // bytes. Each name occurs in front of its entry and again in the directory at the end; the set
  // counts it once.
  const names = new Set(file.match(/\d+-[\p{L} ]+\.pdf/gu));
  // Seven of the 116 people are deleted or inactive, and one certificate fails.
  expect([download.suggestedFilename(), names.size]).toEqual(['certificates.zip', 108]);
  // The person whose certificate failed must be missing from the archive and, as the next check
  // shows, be named in a warning. One failure doesn't stop the others.
  expect([...names].some((entry) => entry.endsWith(`-${name}.pdf`))).toBe(false);
  await page.locator('.MessageAlert--warning').getByText(name).waitFor();
});

test('an old address prints both sides of a certificate once its picture has loaded', async () => {
  // Any address of the application would do here; the page needs its origin to fetch the
  // configuration.
  const page = await application.open('/config.json');
  // The print address is built in the test's own process, so the configuration that the server
  // gives to browsers has to be set there first.
  setAppConfig(await page.evaluate(async () => (await fetch('/config.json')).json()));
  const { faults, files } = application.sandbox;
  files.save('aurora/certificados/tarde.svg', await readFile('public/favicon.svg'));
  // The picture arrives 2.5 seconds late, which leaves plenty of time to print too early.
  faults.add({ on: 'GET /files/aurora/certificados/tarde.svg', delay: 2500 });
  await page.addInitScript(() => {
    window.print = () => {
      const picture = document.querySelector<HTMLImageElement>('#imgBackground');
      // `naturalWidth` is 0 until the picture has loaded. Printing before that writes `false`, and
      // the wait for `data-printed=true` below fails.
      document.body.dataset.printed = String(picture?.naturalWidth !== 0);
    };
  });
  const certificate = {
    certificate_id: 1,
    background_url: 'tarde.svg',
    text: '{{UserName}}',
    textVerse: 'Torra',
  };
  const user = { name: 'Ana Ribeiro' };
  await page.goto(
    application.address + buildCertificatePrintUrl({ customerId: 'aurora', certificate, user }),
  );
  await page.getByText('Ana Ribeiro').waitFor();
  await page.locator('[data-printed=true]').waitFor();
  const sheets = await page.pdf({ preferCSSPageSize: true });
  // One sheet for the front and one for the back, which exists because the certificate has a text
  // for it.
  expect(sheets.toString('latin1').match(/\/Type \/Page\b/g)).toHaveLength(2);
});

test('on a tablet, certificates open over the activity and the history, which says if one was annulled', async () => {
  const tablet = { viewport: { width: 768, height: 1024 }, hasTouch: true, isMobile: true };
  const page = await application.open('/_sandbox/enter?customerId=veloz&login=tiago', tablet);
  await page.locator('.HeaderMenu').waitFor();
  await page.goto(`${application.address}/#/home?tab=userhistory`);
  const view = page.getByRole('button', { name: /^Visualizar / });
  const dialog = page.getByRole('dialog', { name: 'Certificado' });
  await view.click();
  await dialog.getByRole('heading', { name: 'Certificado da estrada' }).waitFor();
  await page.keyboard.press('Escape');
  await dialog.waitFor({ state: 'detached' });
  const body = { result: { status_id: 3 } };
  // A fault can also replace a good answer: with status 200 and this body, the same certificate
  // counts as annulled. It is added between two views, so the second one must ask the server
  // again.
  application.sandbox.faults.add({ on: 'GET /api/certificates/guid/*', status: 200, body });
  await view.click();
  await dialog.getByText('Este certificado foi anulado.').waitFor();

  const learner = await application.open('/_sandbox/enter?customerId=aurora&login=ana', tablet);
  await learner.getByText('Do grão à xícara').first().waitFor();
  await learner.goto(`${application.address}/#/competition/201/track/20103`);
  // Opens the round after its track, in the order in which a learner would reach it.
  await learner.goto(`${application.address}/#/competition/201/round/2010307`);
  await learner.getByRole('button', { name: 'Imprimir' }).first().click();
  await learner.getByRole('button', { name: 'Visualizar Certificado' }).click();
  await learner.getByRole('dialog').getByRole('heading', { name: 'Certificado do balcão' }).waitFor();
});
