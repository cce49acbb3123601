/*
 * Checks two ways to import groups, through the queue and through the classic page, in a simulated
 * world. The tests drive the page as a user would, inject faults into chosen requests, and compare
 * what the page shows with the world's data. Faults are added before the step they shall disturb,
 * and their order matters where several concern the same request.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import writeExcelFile from 'write-excel-file/node';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
// A new world for each test keeps groups, jobs and unused faults from reaching the next one.
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const open = (query: string) => openAdministration(world, 'marina', `#/menu?editor=${query}`);
const groups = () => world.sandbox.world.instances[0]!.groups.map(({ name }) => name);

/**
 * The headings take row 1, so the first name is in row 2; null leaves the name cell empty.
 */
async function sheet(...names: (string | null)[]) {
  const rows = [['Nome*', 'Descrição'], ...names.map((name) => [name, 'Nova'])];
  const bytes = await writeExcelFile(rows, { sheet: 'Sheet1' }).toBuffer();
  return new File([bytes as BlobPart], 'grupos.xlsx');
}
const fileInput = () => document.querySelector<HTMLInputElement>('input[type=file]')!;
const pressStart = async (user: ReturnType<typeof open>) =>
  user.click(await screen.findByRole('button', { name: 'Iniciar importação' }));

/**
 * The type comes first because the queue dialog shows its file field only for a chosen type.
 */
async function choose(user: ReturnType<typeof open>, file: File) {
  await user.selectOptions(await screen.findByLabelText('O que você quer importar?'), 'Grupos');
  await user.upload(fileInput(), file);
}

const QUEUE = 'GET /sls/misc/aurora/import/queue';

test('a file whose upload lost its response isn’t sent twice, and the list shows its import', async () => {
  const { faults, world: data, clock } = world.sandbox;
  const user = open('importQueue/all&QueueImportAction=add&jobStatus=failed');
  await choose(user, await sheet('Loja do Porto'));
  // The file arrives, but the page sees a failed request.
  faults.add({ on: 'PUT /sls/import/upload', lose: true });
  // Each fault applies to one request. The first fault changes nothing, so that the check before the upload
  // succeeds; the second makes the check after the upload fail.
  faults.add({ on: QUEUE, delay: 0 });
  faults.add({ on: QUEUE, status: 500 });
  await pressStart(user);
  // Waits for the form to return after the failed try, then starts again with the same file; this
  // time the queue can be read and shows the first upload.
  await pressStart(user);
  await user.click(await screen.findByRole('button', { name: 'Acompanhar' }));
  expect(data.jobs).toHaveLength(1);
  await screen.findByText(/./, { selector: '.QueueStatus' });
  // Moves the simulated time on by a minute, so that the import is over.
  clock.advance(60_000);
  await screen.findByText('Importada sem erros');
  expect(groups()).toContain('Loja do Porto');
});

test('an import that appears late can be cancelled by a second try if the first has failed', async () => {
  const user = open('importQueue/all&QueueImportAction=add');
  await choose(user, await sheet('Loja do Porto'));
  // The first request looks for earlier imports. The next ones don't find the new import yet.
  world.sandbox.faults.add({ on: QUEUE, delay: 0 });
  world.sandbox.faults.add({ on: QUEUE, status: 200, body: { results: [] }, times: 2 });
  await pressStart(user);
  const follow = await screen.findByRole('button', { name: 'Acompanhar' });
  // Taken from the world's data, as the queue requests don't return the job yet.
  const [job] = world.sandbox.world.jobs;
  // The import must not begin before the test cancels it, however slow the machine is.
  job!.begins_at = job!.ends_at = '2099-01-01T00:00:00Z';
  await user.click(follow);
  world.sandbox.faults.add({ on: 'DELETE /sls/misc/*', status: 500 });
  const abort = () => screen.findByRole('button', { name: /^abortar/ });
  await user.click(await abort());
  await waitFor(() => expect(world.store.getState().ui.notifications).toHaveLength(1));
  expect(job!.is_aborted).toBeUndefined();
  // Waits until the button is usable again, or the second click could go unheeded.
  await waitFor(async () => expect((await abort()).getAttribute('aria-disabled')).not.toBe('true'));
  await user.click(await abort());
  await screen.findByText('Cancelada', { selector: '.QueueStatus' });
});

test('the classic import names the rows that were not imported, and says if nobody knows', async () => {
  const user = open('import/all');
  const upload = async (file: File) => user.upload(await waitFor(() => fileInput()), file);
  await screen.findByText('Baixe o modelo da planilha.');
  // No type is chosen yet, so this upload must not import anything.
  await upload(await sheet('Loja do Porto'));
  expect(groups()).not.toContain('Loja do Porto');

  await user.selectOptions(screen.getByLabelText('Selecione o tipo de importação'), 'Grupos');
  await upload(await sheet('Loja do Porto', null));
  // Row 1 of the sheet holds the headings and row 2 the valid name, so the empty name is in row 3.
  // The expected text joins that number and the message, and the table's own heading row is
  // skipped.
  const [, row] = within(await screen.findByRole('table')).getAllByRole('row');
  expect(row?.textContent).toBe('3Preencha a coluna "Nome".');
  expect(groups()).toContain('Loja do Porto');

  // The rows may be stored although the response is lost, so the page can only say that they may
  // have been imported.
  world.sandbox.faults.add({ on: 'POST /api/aurora/Groups/importWorksheet', lose: true });
  await upload(await sheet('Loja da Praia'));
  await waitFor(() => expect(screen.getAllByText(/podem ter sido importadas/)).toHaveLength(2));
});
