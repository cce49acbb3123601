/*
 * Follows a learner in a real browser through uploads, a class code, an online class and signing
 * out, against one application that is started once for the tests below. Each test steers the
 * simulated back end directly, through its faults, its clock and its world, and then checks what
 * the page shows. Faults, settings and clock changes go into this shared sandbox, so the order of
 * the tests matters until the last one resets it.
 */
import { readFile } from 'node:fs/promises';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { PACKAGE_WINDOW } from '../../src/core/windows/packageWindow';
import { type Application, startApplication } from './application';

/** Module with a photo to upload, a class in person and a live class. */
const ROUND = '/#/competition/202/round/2020301';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

test('a learner sends a photo after a failure, enters a code and joins an online class, up to the module’s result', async () => {
  const { sandbox, address } = application;
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await page.getByText('Do grão à xícara').waitFor();
  // The page gets a clock that the test controls. It must be installed before the later call that
  // lets a minute of page time run.
  await page.clock.install();
  const uploads: string[] = [];
  // Counts the uploads by method. The failure below comes after the file has been sent, so
  // confirming again must reuse that file, and the list must end with one POST.
  page.on('request', (request) => {
    if (request.url().includes('FileUploader.ashx')) uploads.push(request.method());
  });
  await page.goto(address + ROUND);

  const buffer = await readFile('sandbox/assets/aurora/atividades/entregas/coracao-1.jpg.svg');
  await page.getByText('Escolher arquivo').waitFor();
  await page
    .locator('input[type=file]')
    .setInputFiles({ name: 'coração.jpg', mimeType: 'image/jpeg', buffer });
  // The fault hits the saving of the answers, not the upload itself. It is added before the click
  // that triggers the request, and the later confirmation is expected to succeed although nothing
  // removes the fault here.
  sandbox.faults.add({ on: 'GET /ws/setAnswers.aspx', status: 500 });
  await page.getByRole('button', { name: 'Enviar' }).click();
  await page.locator('.NotificationItem--error').waitFor();
  await page.getByTestId('Activity__Confirm').click();

  await page.getByRole('button', { name: 'Digitar código de confirmação' }).click();
  const codes = await (await fetch(`${address}/_sandbox/classes`)).json();
  await page.getByRole('spinbutton').pressSequentially(String(codes[0].code));

  // Waiting for the new tab starts before the click, because a tab that opened at once would
  // otherwise be missed.
  const [meeting] = await Promise.all([
    page.context().waitForEvent('page'),
    page.getByRole('button', { name: 'Ingressar na reunião' }).click(),
  ]);
  await meeting.getByRole('heading', { name: 'Microsoft Teams' }).waitFor();
  await meeting.close();
  // Moves the time on until after the class. Ten minutes after its end, the platform learns who took part.
  sandbox.clock.advance(90 * 60_000);
  // The sandbox and the page have separate clocks. The line above moves the server by 90 minutes,
  // but the page only asks again when its own timers fire, so a minute of page time runs as well.
  await page.clock.runFor(60_000);

  await page.getByText('Módulo concluído!').waitFor();
  expect(uploads.filter((method) => method === 'POST')).toHaveLength(1);
});

test('somebody who signs out during an upload is asked once, then reaches the company’s exit page', async () => {
  const { sandbox, address } = application;
  const exitPage = `${address}/_sandbox`;
  const aurora = sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
  // The setting goes straight into the simulated world, before the learner enters, so the page
  // starts with it.
  aurora.settings.push({ setting_id: 'url_to_redirect_after_leaving', enabled: true, value: exitPage });
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=silvia');
  await page.getByText('Do grão à xícara').waitFor();
  await page.goto(address + ROUND);
  // Holds the upload for 30 seconds, so that it is still under way when the learner signs out.
  sandbox.faults.add({ on: 'POST /ws/fileUpload/FileUploader.ashx', delay: 30_000 });
  const photo = { name: 'foto.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('photo') };
  await page.locator('input[type=file]').setInputFiles(photo);
  await page.getByRole('button', { name: 'Enviar' }).click();

  await page.getByRole('button', { name: 'Seu menu' }).click();
  await page.getByRole('menuitem', { name: 'Sair' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Confirmar' }).click();
  // One confirmation has to be enough. A second question would keep the page from leaving, and
  // this wait would time out.
  await page.waitForURL(exitPage);
});

test('where the device keeps nothing, signing out asks before a chosen answer is lost to the exit page', async () => {
  const { sandbox, address } = application;
  // The test before has pushed the same setting, and sessions are counted below, so this test
  // needs a fresh world.
  sandbox.reset();
  const [aurora] = sandbox.world.instances;
  const exitPage = {
    setting_id: 'url_to_redirect_after_leaving',
    enabled: true,
    value: `${address}/_sandbox`,
  };
  aurora!.settings.push(exitPage);
  const page = await application.open('/_sandbox');
  // A window's name survives navigation within the same site, so the pages opened later in this
  // tab still carry it.
  await page.evaluate((name) => {
    window.name = name;
  }, PACKAGE_WINDOW);
  // Stays on the page if the browser asks, too.
  page.on('dialog', (dialog) => dialog.dismiss());
  const choice = page.getByLabel('O fruto amadurece devagar');
  const chooseAndSignOut = async () => {
    await page.goto(`${address}/_sandbox/enter?customerId=aurora&login=ana`);
    await page.getByText('Do grão à xícara').waitFor();
    await page.goto(`${address}/#/competition/201/round/2010105`);
    await choice.check({ force: true });
    await signOut();
  };
  const signOut = async () => {
    await page.getByRole('button', { name: 'Seu menu' }).click();
    await page.getByRole('menuitem', { name: 'Sair' }).click();
  };

  await chooseAndSignOut();
  const question = page.getByRole('alertdialog');
  await question.getByRole('button', { name: 'Cancelar' }).click();
  await question.waitFor({ state: 'detached' });
  // Cancelling must change nothing: the answer is still chosen, and the server still holds the
  // session.
  expect(await choice.isChecked()).toBe(true);
  expect(sandbox.world.sessions).toHaveLength(1);
  await signOut();
  await question.getByRole('button', { name: 'Confirmar' }).click();
  await page.waitForURL(exitPage.value);

  // The world holds this very object, so changing it here switches the setting off on the server,
  // too. Signing out then leads to the login form, without a question to confirm.
  exitPage.enabled = false;
  await chooseAndSignOut();
  await page.waitForURL(/#\/loginform/);
});
