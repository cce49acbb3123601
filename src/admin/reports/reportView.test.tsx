/*
 * Drives the report screen through the whole administration, against a sandbox service whose
 * clock, faults and jobs the tests control. A report is started by the screen itself, by a click,
 * or by `requestElsewhere`, which the screen knows nothing of. The tests then wait for a sign that
 * the job exists or is being waited for, move the clock forward and look for the text that counts
 * the rows. That order matters: time that passes before a job exists doesn't help to finish it.
 */
import { fireEvent, screen, waitFor, within } from '@testing-library/react';
import { addMinutes } from 'date-fns';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import * as files from '~/core/files/saveFile';
import * as sheets from '~/core/files/saveSheet';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

/**
 * `beforeEach` replaces the world, so the helpers read this variable when they are called and must
 * not keep a part of an earlier world.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// Some tests replace `saveSheet`, `saveFile` or `window.open`; without restoring them, the
// replacements would reach into the tests that follow.
afterEach(() => {
  vi.restoreAllMocks();
  world.close();
});

/**
 * The tests rely on how these reports behave: 12 has filters and waits for a click, 15 has none
 * and starts as soon as it is opened, and the job of 17 ends in failure.
 */
const PROGRESS = 12;
const GROUPS = 15;
const TOO_LONG = 17;
/**
 * One hour, which is more than the 30 minutes that `requestElsewhere` leaves a job to run.
 */
const LONG_MS = 60 * 60 * 1000;

const aurora = () => world.sandbox.world.instances[0]!;
const addressOf = (reportId: number, more = '') => `#/menu?editor=report/view&reportId=${reportId}${more}`;
/** Lets enough time pass for every requested report to be ready. */
const letTimePass = () => world.sandbox.clock.advance(LONG_MS);
const count = () => screen.findByText(/^Exibindo/);

/** Requests a report as if from another device. */
async function requestElsewhere(reportId: number, params: object) {
  // Signs in as the same person who opens the administration. The path contains the user's id, so
  // the screen finds this job as its own latest one.
  const { access_token, user_id } = world.sandbox.signIn('aurora', 'marina');
  const path = `/sls/misc/aurora/export/${user_id}/${reportId}`;
  const headers = { authorization: `Bearer ${access_token}`, 'content-type': 'application/json' };
  const body = JSON.stringify({ endpoint: { params }, reportName: 'Outro' });
  // The line after the request changes `jobs[0]`, so it depends on the service putting the newest
  // job first.
  await world.sandbox.app.request(path, { method: 'POST', headers, body });
  // The report must not be ready before the test lets time pass, however slow the machine is.
  world.sandbox.world.jobs[0]!.ends_at = addMinutes(world.sandbox.clock.now(), 30).toISOString();
}

/**
 * Replaces all saved filters with this one; fields in `own` win because they are spread last.
 * Environment 202 differs from the 201 of the earlier runs, which shows whose parameters a job
 * has.
 */
const saveFilter = (own: object) => {
  aurora().report_filters = [
    {
      report_filter_id: 7,
      export_data_id: PROGRESS,
      name: 'Torra',
      registration_date: '2026-01-05T12:00:00.000Z',
      last_update_date: null,
      status: true,
      details: [
        { filter_name: 'competitionId', value: '202' },
        { filter_name: 'presetRangeSelected', value: 'all' },
        { filter_name: 'showUserDidNotAccessActivity', value: '1' },
        { filter_name: 'showOnlyPlayers', value: '1' },
      ],
      columns: [
        { column_name: 'Usuário', order: 0 },
        { column_name: 'Módulo', order: 1 },
      ],
      ...own,
    },
  ];
};

test('a report that is being made is waited for, also while the service can’t be reached', async () => {
  await requestElsewhere(PROGRESS, { competitionId: '201', presetRangeSelected: 'all' });
  openAdministration(world, 'marina', addressOf(PROGRESS, '&reportScreenVersion=new'));
  // This button shows that the screen is already waiting. Only then is the fault added, so that
  // the status fails during the wait and not while the screen opens.
  await screen.findByRole('button', { name: 'Voltar aos filtros' });
  world.sandbox.faults.add({ on: 'GET /sls/misc/*/status', status: 500 });
  await screen.findByText(/^Sem contato com o serviço/);
  letTimePass();
  await count();
  expect(screen.queryByText(/^Sem contato/)).toBeNull();
  const environment = await screen.findByRole<HTMLSelectElement>('combobox', { name: /^Ambiente/ });
  // The address names no environment, so 201 has to come from the parameters kept with the job.
  await waitFor(() => expect(environment.value).toBe('201'));
  expect(screen.getByRole<HTMLSelectElement>('combobox', { name: /^Período/ }).value).toBe('all');
});

test('the filters appear though the state of an earlier run loads slowly', async () => {
  await requestElsewhere(PROGRESS, { competitionId: '201' });
  // The late reply must still count: the event `late` leaves the stage at "opening", so a job
  // under way can move it on to "waiting" after the filters have appeared.
  world.sandbox.faults.add({ on: 'GET /sls/misc/*/status', delay: 14_000 });
  openAdministration(world, 'marina', addressOf(PROGRESS));
  await screen.findByRole('combobox', { name: /^Ambiente/ });
  await screen.findByRole('button', { name: 'Voltar aos filtros' });
});

test('a result that people didn’t wait for is offered beside the filters once it is ready', async () => {
  await requestElsewhere(PROGRESS, { competitionId: '201', presetRangeSelected: 'all' });
  const user = openAdministration(world, 'marina', addressOf(PROGRESS, '&reportScreenVersion=new'));
  await user.click(await screen.findByRole('button', { name: 'Voltar aos filtros' }));
  await screen.findByRole('combobox', { name: /^Ambiente/ });
  // The job is still running here, so there is no result to offer; the button may appear only
  // after time has passed.
  expect(screen.queryByRole('button', { name: 'Abrir resultado' })).toBeNull();
  letTimePass();
  await user.click(await screen.findByRole('button', { name: 'Abrir resultado' }));
  await count();
});

test('a range that ends before it begins is refused', async () => {
  const user = openAdministration(world, 'marina', addressOf(PROGRESS, '&reportScreenVersion=new'));
  await user.selectOptions(await screen.findByRole('combobox', { name: /^Período/ }), 'custom');
  // Only the end is changed. The start keeps the value of the panel, which lies after 2020-01-01,
  // so the range is reversed.
  fireEvent.change(screen.getByLabelText(/^Data final/), { target: { value: '2020-01-01' } });
  await user.click(screen.getByRole('button', { name: 'Visualizar' }));
  await screen.findByText('A data inicial não pode ser posterior à data final.');
  expect(world.sandbox.world.jobs).toEqual([]);
});

test('a report without filters that is being made isn’t started again', async () => {
  await requestElsewhere(GROUPS, {});
  const [job] = world.sandbox.world.jobs;
  openAdministration(world, 'marina', addressOf(GROUPS));
  await screen.findByRole('button', { name: 'Gerar novamente' });
  letTimePass();
  await count();
  // A second request would add or replace a job, and the list would no longer equal the one noted
  // before the screen opened.
  expect(world.sandbox.world.jobs).toEqual([job]);
});

test('a report that another tab has started again is waited for and shown with that tab’s filters', async () => {
  await requestElsewhere(PROGRESS, { competitionId: '201', presetRangeSelected: 'all' });
  letTimePass();
  const user = openAdministration(world, 'marina', addressOf(PROGRESS, '&reportScreenVersion=new'));
  const environment = () => screen.findByRole<HTMLSelectElement>('combobox', { name: /^Ambiente/ });
  await screen.findByRole('button', { name: 'Abrir resultado' });
  // The options load separately from the combobox, and one that isn't there yet can't be selected.
  await within(await environment()).findByRole('option', { name: 'Caderno de receitas' });
  // Moves the panel away from the other tab's environment, so that 201 at the end shows that the
  // panel took over the parameters of the run it displays.
  await user.selectOptions(await environment(), 'Caderno de receitas');
  await requestElsewhere(PROGRESS, { competitionId: '201', presetRangeSelected: 'all' });
  await user.click(screen.getByRole('button', { name: 'Abrir resultado' }));
  await screen.findByRole('button', { name: 'Voltar aos filtros' });
  letTimePass();
  await count();
  await waitFor(async () => expect((await environment()).value).toBe('201'));
});

test('a report that failed in the background says so once, instead of showing an empty result', async () => {
  await requestElsewhere(TOO_LONG, {});
  letTimePass();
  const user = openAdministration(world, 'marina', addressOf(TOO_LONG));
  await screen.findByText(/^Devido à grande quantidade/);
  expect(screen.queryByText('Nenhum dado para exibir')).toBeNull();

  window.location.hash = '#/menu';
  // Waits until the old screen is gone. Otherwise the search after the return could find its
  // button before the report has been opened again.
  await waitFor(() => expect(screen.queryByRole('button', { name: 'Visualizar' })).toBeNull());
  window.location.hash = addressOf(TOO_LONG);
  const start = await screen.findByRole('button', { name: 'Visualizar' });
  expect(screen.queryByText(/^Devido à grande quantidade/)).toBeNull();
  // A new run has a job id of its own, so its failure is told although the earlier one was already
  // remembered as told.
  await user.click(start);
  letTimePass();
  await screen.findByText(/^Devido à grande quantidade/);
});

test('a saved filter waits for an earlier run, runs with its own values, and is saved unchanged', async () => {
  saveFilter({});
  await requestElsewhere(PROGRESS, { competitionId: '201' });
  const user = openAdministration(world, 'marina', addressOf(PROGRESS, '&reportFilterId=7'));
  await screen.findByRole('button', { name: 'Voltar aos filtros' });
  letTimePass();
  // The clock may move on only when the second job exists. The first advance ends the run with
  // 201, the screen then requests 202, and the second advance ends that one.
  await waitFor(() =>
    expect(world.sandbox.world.jobs[0]?.order).toMatchObject({ params: { competitionId: '202' } }),
  );
  letTimePass();
  await count();
  expect(screen.getAllByRole('columnheader').map((cell) => cell.dataset.column)).toEqual([
    'Usuário',
    'Módulo',
  ]);

  // The panel shows all values of the saved filter, and saves them again unchanged.
  expect(screen.getByRole('checkbox', { name: 'Exibir apenas jogadores' })).toHaveProperty('checked', true);
  await user.click(screen.getByRole('button', { name: 'Salvar filtros do relatório' }));
  // Takes the last confirm button, as more than one dialog may be in the document.
  await user.click(screen.getAllByTestId('Modal__BtnConfirm').at(-1)!);
  // The filter starts with `last_update_date: null`, so any value here means that the service has
  // stored the change.
  await waitFor(() => expect(aurora().report_filters?.[0]?.last_update_date).toBeTruthy());
  const [saved] = aurora().report_filters!;
  // The filter was stored with `showUserDidNotAccessActivity`, but the panel reads that value into
  // `userDidNotAccessActivity`, the catalogue's name, and saves it under this one.
  expect(
    Object.fromEntries(saved!.details.map(({ filter_name, value }) => [filter_name, value])),
  ).toMatchObject({
    competitionId: '202',
    presetRangeSelected: 'all',
    userDidNotAccessActivity: '1',
  });
  expect(saved?.columns.map(({ column_name }) => column_name)).toEqual(['Usuário', 'Módulo']);
});

test('a filter whose response was lost is saved once', async () => {
  const user = openAdministration(world, 'marina', addressOf(GROUPS));
  await waitFor(() => expect(world.sandbox.world.jobs).toHaveLength(1));
  letTimePass();
  await count();
  await user.click(screen.getByRole('button', { name: 'Salvar filtros do relatório' }));
  const dialog = await screen.findByRole('dialog', { name: 'Novo filtro de relatório' });
  await user.type(within(dialog).getByRole('textbox'), 'Grupos');
  world.sandbox.faults.add({ on: 'POST /api/*/reportFilters', lose: true });
  await user.click(within(dialog).getByTestId('Modal__BtnConfirm'));
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Novo filtro de relatório' })).toBeNull());
  // Exactly one: the service stored the filter although its response was lost, and the screen must
  // not store another.
  expect(aurora().report_filters).toHaveLength(1);
});

test('a report whose start lost its response is waited for', async () => {
  const user = openAdministration(world, 'marina', addressOf(PROGRESS, '&reportScreenVersion=new'));
  await screen.findByRole('button', { name: 'Visualizar' });
  // Added after the screen has opened, so that the fault meets the request that the click sends.
  world.sandbox.faults.add({ on: 'POST /sls/misc/*', lose: true });
  await user.click(screen.getByRole('button', { name: 'Visualizar' }));
  await screen.findByRole('button', { name: 'Voltar aos filtros' });
  // The lost response must not be reported as an error, since the service is making the report.
  expect(world.store.getState().ui.notifications).toHaveLength(0);
});

function openProgress() {
  const user = openAdministration(world, 'marina', addressOf(PROGRESS, '&reportScreenVersion=new'));
  return {
    user,
    async run() {
      // Undefined before the first run. Comparing by identity also recognises a new job whose
      // parameters equal those of the last one.
      const before = world.sandbox.world.jobs[0];
      await user.click(await screen.findByRole('button', { name: 'Visualizar' }));
      await waitFor(() => expect(world.sandbox.world.jobs[0]).not.toBe(before));
      letTimePass();
      return (await count()).textContent;
    },
    // Needs rows on the screen, so `run` comes first. `all` is the count that `run` returned; the
    // filter has taken effect once the text differs from it.
    async filterByLogin(all: string | null) {
      const login = screen.getByRole('columnheader', { name: /Login/ });
      await user.click(within(login).getByRole('button', { name: /^Filtro/ }));
      await user.type(await within(login).findByPlaceholderText('Filtrar...'), 'davi');
      await waitFor(() => expect(screen.getByText(/^Exibindo/).textContent).not.toBe(all));
    },
  };
}

test('another run clears the filters on the last result’s columns', async () => {
  const { run, filterByLogin } = openProgress();
  const all = await run();
  await filterByLogin(all);
  // Both runs use the same parameters, so an equal count means that no column filter is left.
  expect(await run()).toBe(all);
});

test('a hidden column doesn’t filter rows and isn’t in the spreadsheet', async () => {
  const saveSheet = vi.spyOn(sheets, 'saveSheet').mockReturnValue(async () => undefined);
  const { user, run, filterByLogin } = openProgress();
  const all = await run();
  await filterByLogin(all);
  await user.click(screen.getByRole('button', { name: 'customizar colunas' }));
  await user.click(await screen.findByRole('checkbox', { name: 'Login' }));
  await user.click(screen.getByRole('button', { name: 'Confirmar' }));
  await waitFor(() => expect(screen.getByText(/^Exibindo/).textContent).toBe(all));

  // Runs the report again before the download, so the check also covers that the column stays
  // hidden in a new result.
  await run();
  await user.click(screen.getByRole('button', { name: 'Baixar' }));
  await waitFor(() => expect(saveSheet).toHaveBeenCalledOnce());
  // The first argument of the first call is the list of rows, and the keys of a row are its column
  // names.
  const columns = Object.keys(saveSheet.mock.calls[0]![0][0]!);
  expect([columns.includes('Usuário'), columns.includes('Login')]).toEqual([true, false]);
});

test('a report without filters that could not start offers another try', async () => {
  world.sandbox.faults.add({ on: 'GET /sls/misc/*/status', status: 500 });
  const user = openAdministration(world, 'marina', addressOf(GROUPS));
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  // The failed status check started no job, so the single job comes from the click.
  await waitFor(() => expect(world.sandbox.world.jobs).toHaveLength(1));
  letTimePass();
  await count();
});

test('a result whose file another run has deleted is made again for the download', async () => {
  const saveFile = vi.spyOn(files, 'saveFile').mockReturnValue();
  const close = vi.fn();
  // The download opens a window. This one has only `close`, which is enough to see whether the
  // window was closed again.
  vi.spyOn(window, 'open').mockReturnValue({ close } as Partial<Window> as Window);
  const user = openAdministration(world, 'marina', addressOf(GROUPS));
  await waitFor(() => expect(world.sandbox.world.jobs).toHaveLength(1));
  letTimePass();
  await count();
  const download = () => user.click(screen.getByRole('button', { name: 'Baixar' }));
  await download();
  // The newer job has another id, so the files of the result on the screen count as deleted,
  // although its rows are still displayed.
  await requestElsewhere(GROUPS, {});
  expect([close.mock.calls.length, saveFile.mock.calls.length]).toEqual([0, 0]);
  await download();
  // The clock isn't moved after the newer request, so the file has to be saved while that job
  // still has about half an hour to go.
  await waitFor(() => expect(saveFile).toHaveBeenCalledOnce());
  expect(close).toHaveBeenCalledOnce();
});
