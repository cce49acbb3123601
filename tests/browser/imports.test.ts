/*
 * Follows a bulk import of users from end to end: the template is downloaded, filled, uploaded and
 * processed, the log is read, and the added people sign in. The rows in `PEOPLE` decide both the
 * result of the import and the logins tried at the end. The order matters, because the upload is
 * built on the template's own titles and the sign-ins need a finished import.
 */
import { readFile } from 'node:fs/promises';
import { readSheet } from 'read-excel-file/node';
import { afterAll, beforeAll, expect, test } from 'vitest';
import writeExcelFile from 'write-excel-file/node';
import { type Application, startApplication } from './application';

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

const PASSWORD = 'Grao#2026';
/**
 * The middle row has no `Login`, so it is the one that cannot be added. With the titles in row 1
 * of the sheet, it stands in row 3, the number expected from the log.
 */
const PEOPLE: Record<string, string>[] = [
  { Nome: 'Bia Prado', Login: 'bia', Senha: PASSWORD },
  { Nome: 'Sem Login', Senha: PASSWORD },
  { Nome: 'Rui Serra', Login: 'rui', Senha: PASSWORD },
];

/** Fills rows into a downloaded template. */
async function fillIn(path: string, rows: Record<string, string>[]) {
  const [titles = []] = await readSheet(await readFile(path));
  // Cells follow the order of the template's columns. A title such as `Login*` loses its star and
  // finds `Login`; a title without a value in the row gives null.
  const cells = rows.map((row) => titles.map((title) => row[String(title).replace('*', '')] ?? null));
  return writeExcelFile([titles.map(String), ...cells], { sheet: 'Sheet1' }).toBuffer();
}

test('people from a spreadsheet can sign in, and who could not be added is named', async () => {
  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await page.getByRole('button', { name: 'Ativar área administrativa' }).click();
  await page.evaluate(() => {
    window.location.hash = '#/menu?editor=user/all';
  });
  await page
    .getByRole('button', { name: /Importação de usuários em lote/ })
    .first()
    .click();
  const dialog = page.getByRole('dialog', { name: 'Nova importação' });
  // Waiting starts before the click, so that a quick download is not missed.
  const [template] = await Promise.all([
    page.waitForEvent('download'),
    dialog.getByRole('button', { name: 'Baixar modelo' }).click(),
  ]);
  expect(template.suggestedFilename()).toMatch(/^orvane_aurora_users_.*\.xlsx$/);
  const buffer = await fillIn(await template.path(), PEOPLE);
  await dialog.locator('input[type=file]').setInputFiles({
    ...{ name: 'pessoas.xlsx', buffer },
    mimeType: 'application/vnd.openxmlformats-officedocument.spreadsheetml.sheet',
  });
  // The upload arrives, but the service's response is lost.
  application.sandbox.faults.add({ on: 'PUT /sls/import/upload', lose: true });
  await dialog.getByRole('button', { name: 'Iniciar importação' }).click();
  await dialog.getByRole('button', { name: 'Acompanhar' }).click();

  await page.getByText('Importada com erros').waitFor();
  // The lost response must not lead to a second import.
  expect(application.sandbox.world.jobs).toHaveLength(1);
  await page.getByRole('button', { name: /^Ver detalhes/ }).click();
  const details = page.getByRole('dialog', { name: 'Detalhes da importação' });
  await details.getByText('1. Preencha a coluna "Login".').waitFor();
  const [log] = await Promise.all([
    page.waitForEvent('download'),
    details.getByRole('button', { name: 'baixar log' }).click(),
  ]);
  // Index 1 is the row below the log's titles, and its first cell holds the sheet row that failed.
  expect((await readSheet(await readFile(await log.path())))[1]?.[0]).toBe(3);

  for (const login of ['bia', 'rui']) {
    const learner = await application.open('/#/loginform?customerId=aurora');
    await learner.getByTestId('LoginFormAuth__Login').fill(login);
    await learner.getByTestId('LoginFormAuth__Password').fill(PASSWORD);
    await learner.getByTestId('LoginFormAuth__Submit').click();
    await learner.getByRole('heading', { name: 'Meu perfil' }).waitFor();
  }
});
