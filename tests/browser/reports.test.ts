/*
 * Drives a browser through a learner's page and then an administrator's to check that a report
 * made in the background, its download and the analytics charts agree about one finished module. A
 * single application serves both pages from the same sandbox data. The learner must finish first,
 * because that result is the row that the filters look for later. The text of this row is kept
 * from the report and compared with the table behind the charts.
 */
import { readFile } from 'node:fs/promises';
import { BlobReader, TextWriter, ZipReader } from '@zip.js/zip.js';
import type { Download, Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findRound } from '../../sandbox/world/rounds';
import { type Application, startApplication } from './application';

/**
 * Serves both to find the round in the sandbox and to build the learner's address, so it must
 * belong to competition 201 of the first instance.
 */
const ROUND = 2010105;

let application: Application;
beforeAll(async () => {
  application = await startApplication();
});
afterAll(() => application.stop());

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first();

/** Texts in a downloaded spreadsheet. */
async function textsIn(download: Download) {
  // The spreadsheet is read as a zip archive. The path resolves only once the download has
  // finished, so the file is complete here.
  const reader = new ZipReader(new BlobReader(new Blob([await readFile(await download.path())])));
  const entries = (await reader.getEntries()).filter((entry) => !entry.directory);
  const files = await Promise.all(entries.map((entry) => entry.getData(new TextWriter())));
  // All files become one string, which is enough to ask whether a name occurs anywhere in the
  // workbook.
  return files.join();
}

test('a report that is made in the background shows a module that a learner has just completed', async () => {
  // Cuts the round in the sandbox's own data down to one activity, so that a single confirmed
  // answer completes the module. This has to happen before the learner opens it.
  const { round } = findRound(application.sandbox.world.instances[0]!, ROUND);
  round.activities = round.activities.slice(0, 1);
  const learner = await application.open('/_sandbox/enter?customerId=aurora&login=ana');
  await learner.getByText('Do grão à xícara').first().waitFor();
  await learner.goto(`${application.address}/#/competition/201/round/${ROUND}`);
  await learner.getByText('O fruto amadurece devagar').click();
  await learner.getByTestId('Activity__Confirm').click();
  await learner.getByRole('alertdialog').getByRole('button').click();
  await learner.getByText('Módulo concluído!').waitFor();

  const page = await application.open('/_sandbox/enter?customerId=aurora&login=marina', {
    isAdministrator: true,
    reducedMotion: 'reduce',
  });
  await button(page, 'Ativar área administrativa').click();
  await button(page, 'Gerenciar').click();
  await button(page, 'Relatórios').click();
  await page.getByPlaceholder(/^Buscar por nome/).fill('andamento dos modulos');
  await button(page, /^Visualizar/).click();
  await button(page, /^Visualizar/).click();
  await button(page, 'Voltar aos filtros').waitFor();
  await page.getByTestId('Modal__BreadcrumbBtnBack').click();
  await page.locator('.ReportList').waitFor();

  // Recently ordered reports come first in the list.
  await button(page, /^Visualizar Andamento/).click();
  await button(page, 'Voltar aos filtros').waitFor();
  // Moves the sandbox's clock on by a minute instead of waiting in real time. The count of results
  // is awaited only after that.
  application.sandbox.clock.advance(60_000);
  // Playwright looks a locator up again at each use, so this one also finds the count in the
  // charts' table further down.
  const count = page.locator('.ResultTable__count:visible');
  await count.waitFor();
  // The text field is found by a placeholder that doesn't name the column, so Escape has to
  // dismiss it before another column's filter opens.
  const filter = async (column: string, text: string) => {
    await page.locator(`th[data-column="${column}"] .TableRowFilter__button:visible`).click();
    await page.getByPlaceholder('Filtrar...').fill(text);
    await page.keyboard.press('Escape');
  };
  await filter('Usuário', 'ana ribeiro');
  await filter('Módulo', round.name);
  // The table needs a moment to apply the filters, hence the poll. Exactly one row must remain,
  // because innerText throws if its locator matches several.
  await expect.poll(() => count.innerText()).toMatch(/^Exibindo 1 de /);
  await page.locator('tbody').getByText('Aprovado').waitFor();
  const reported = await page.locator('tbody tr:visible').innerText();

  // Starts to wait for the download before the click, since the event could otherwise pass
  // unnoticed.
  const [download] = await Promise.all([page.waitForEvent('download'), button(page, /^Baixar/).click()]);
  const texts = await textsIn(download);
  expect(texts).toContain('Ana Ribeiro');
  expect(texts).not.toContain('Davi Moreira');

  await button(page, 'Salvar filtros do relatório').click();
  // The field only accepts text after it has the focus.
  await page.getByPlaceholder('Nome do filtro').click();
  await page.keyboard.type('Últimos dias');
  await page.getByTestId('Modal__BtnConfirm').last().click();
  await page.getByPlaceholder('Nome do filtro').waitFor({ state: 'detached' });
  await button(page, 'Filtros salvos').click();
  await page.locator('tbody').getByText('Últimos dias').waitFor();

  // Charts must show the same result as the report.
  await page.evaluate(() => {
    // Changing only the hash doesn't reload the document, so the application moves to the charts
    // while it keeps running.
    window.location.hash = '#/menu?editor=analytics/home';
  });
  await button(page, 'Ver detalhes Desempenho nos módulos').click();
  await filter('Usuário', 'ana ribeiro');
  await filter('Módulo', round.name);
  await expect.poll(() => count.innerText()).toMatch(/^Exibindo 1 de /);
  // Compares the whole row as text, so the same values must appear in the same order as in the
  // report.
  expect(await page.locator('tbody tr:visible').innerText()).toBe(reported);

  await page.getByRole('tab', { name: 'Desempenho por ambiente' }).click();
  await button(page, 'Adicionar filtro').click();
  await page.getByRole('combobox', { name: 'Filtrar por' }).selectOption('competition');
  await page.getByRole('radio', { name: 'Do grão à xícara' }).click();
  await page.getByTestId('Modal__BtnConfirm').last().click();
  // Each click opens the level that contains the next name, so the order of the names matters.
  for (const part of ['Do grão à xícara', 'Origem e colheita', round.name, 'Café Aurora', 'Cafeterias'])
    await button(page, `Detalhar ${part}`).click();
  const ana = page.locator('tbody tr:visible', { hasText: 'Ana Ribeiro' });
  await ana.getByText('Aprovado').waitFor();
});
