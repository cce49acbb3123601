/*
 * Opens the administration against a simulated service and checks the analytics pages as an
 * administrator would use them. Every test gets its own world from `beforeEach`, which `afterEach`
 * closes, so faults, rights and groups changed in one test don't reach the next. Tests that change
 * the world's data do so before they open the page. Blocks are found by heading through `card`,
 * and badge values through `figure`.
 */
import { screen, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { AdminProfile } from '../../../sandbox/world/rights';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';
import { changeAnalyticsView } from './view/viewState';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  // The view isn't part of the world, so it is set again here. Otherwise a range chosen in one
  // test could carry over to the next.
  changeAnalyticsView({ range: '28d', frequency: 'd' });
});
afterEach(() => world.close());

/**
 * Finds a card or a block by its heading. A search by role would be slow with so many figures on the page.
 */
const card = async (name: string) =>
  (await screen.findByText(name, { selector: 'section > h2' })).closest('section')!;
/**
 * The requests for chart figures, in the form that the sandbox's faults expect.
 */
const CHARTS = 'GET /api/*/analytics/GetCharts';

/** The value of a badge. */
const figure = (within_: HTMLElement, label: string) =>
  within(within_)
    .getAllByText(label)
    .map(
      (text) => text.closest('.AnalyticsCardBadge')?.querySelector('.AnalyticsCardBadge__value')?.textContent,
    )
    .find(Boolean);

test('a chart that fails to load offers another try, and all others load', async () => {
  // Only one request fails, so the other cards can load and a second try can succeed. The fault
  // must be in place before the page opens.
  world.sandbox.faults.add({ on: CHARTS, status: 500, times: 1 });
  const user = openAdministration(world, 'marina', '#/menu?editor=analytics/home');
  const first = await card('Acessos e participação');
  await card('Usuários mais engajados');
  expect(figure(await card('Desempenho nos módulos'), 'Módulos previstos')).toMatch(/^[1-9]/);
  // The failed card must not show a 0 that could be taken for a real figure.
  expect(within(first).queryByText('0')).toBeNull();
  await user.click(within(first).getByRole('button', { name: /^Tentar de novo/ }));
  await user.click(await within(first).findByText('Ver os valores em uma tabela'));
  expect(await within(first).findByRole('table')).toBeTruthy();
});

test('a range of days in the future, or one that ends before it begins, is refused', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=analytics/home');
  await user.click(await screen.findByRole('button', { name: /Últimos 28 dias/ }));
  const dialog = await screen.findByRole('dialog', { name: 'Período' });
  await user.click(within(dialog).getByRole('radio', { name: 'Personalizado' }));
  // Clears the field first, because `type` adds to the text that is already there.
  const enter = async (label: string, day: string) => {
    const input = within(dialog).getByLabelText<HTMLInputElement>(new RegExp(`^${label}`));
    await user.clear(input);
    await user.type(input, day);
  };
  const confirm = () => user.click(within(dialog).getByTestId('Modal__BtnConfirm'));
  await enter('Data final', '2999-01-01');
  await confirm();
  await screen.findByText(/posterior à data de hoje/);
  // An end in the past gets beyond the first check, so that the start, one day later, meets the
  // next one.
  await enter('Data final', '2024-02-10');
  await enter('Data inicial', '2024-02-11');
  await confirm();
  await screen.findByText(/posterior à data final/);
  // The year 202 lies before the end and so passes the check of the order. Only a check of the
  // year itself can refuse it.
  await enter('Data inicial', '0202-02-10');
  await confirm();
  await screen.findByText(/Confira o ano/);
  // Start and end may be the same day, which gives a range of one day.
  await enter('Data inicial', '2024-02-10');
  await confirm();
  await screen.findByRole('button', { name: /10\/02\/2024 – 10\/02\/2024/ });
});

test('an administrator goes from an environment down to a group’s people and back, with the same filter', async () => {
  // The address has no `detail`, so the page starts at the environment itself. `1%2C2` is the list
  // `1,2` with its comma encoded.
  const start = '#/menu?editor=chart/home&competitionId=201&userProfileIds=1%2C2';
  const user = openAdministration(world, 'marina', start);
  // Waits for the block with this name before the click, so calls in a row go down level by level.
  const follow = async (name: string) =>
    user.click(within(await card(name)).getByRole('button', { name: /^Detalhar/ }));
  await follow('Do grão à xícara');
  await follow('Origem e colheita');
  await user.click(within(await card('Da flor ao fruto')).getByRole('button', { name: /^Ver respostas/ }));
  const answers = await screen.findByRole('dialog', { name: 'Respostas' });
  await user.click((await within(answers).findAllByText('Ver os valores em uma tabela'))[0]!);
  await within(answers).findByRole('rowheader', { name: 'De sete a nove meses' });
  // Close the dialog, so that the next step goes on from the page below it.
  await user.keyboard('{Escape}');
  await follow('Da flor ao fruto');
  await follow('Café Aurora');
  await follow('Cafeterias');
  await screen.findByRole('cell', { name: 'Ana Ribeiro' });
  // The filter must survive every step down, although the rows and their links don't carry it.
  expect(window.location.hash).toContain('userProfileIds=1%2C2');

  const trail = within(screen.getByRole('navigation', { name: 'Onde você está' }));
  // The category and the name are separate elements with no space between them, so their texts run
  // together here.
  expect((await trail.findAllByRole('button')).map(({ textContent }) => textContent)).toEqual([
    'AmbienteDo grão à xícara',
    'TrilhaOrigem e colheita',
    'MóduloDa flor ao fruto',
    'GrupoCafé Aurora',
    'GrupoCafeterias',
  ]);
  // Going up to a group shows the groups below it again, not its people.
  await user.click(trail.getByRole('button', { name: /Café Aurora/ }));
  await card('Torrefação');
  expect(window.location.hash).toContain('userProfileIds=1%2C2');
});

test('administrators of some groups find the way back up after a reload', async () => {
  const company = world.sandbox.world.instances[0]!;
  const shops = company.admin_profiles.find(({ name }) => name === 'Pessoas das cafeterias')!;
  shops.permissions.push({ permission_id: 'ChartReport' });
  // Put a group that the administrator "lia" can't see between her own group and the top one.
  const [top, between, own] = company.groups;
  // The breadcrumb can climb only as far as the group that isn't listed. It has to find that one
  // and the top one in the module's results.
  own!.parent_group_id = between!.group_id;
  // Opening the deepest level directly stands for a reload: no rows of the levels above have been
  // seen, so their group names can't come from there.
  const place = `competitionId=201&trackId=20101&roundId=2010101&detail=user&groupId=${own!.group_id}`;
  openAdministration(world, 'lia', `#/menu?editor=chart/home&${place}`);
  const trail = within(await screen.findByRole('navigation', { name: 'Onde você está' }));
  // The top group appears only once the search through the results is done. After this wait the
  // whole trail can be read at once.
  await trail.findByRole('button', { name: new RegExp(top!.name) });
  expect(trail.getAllByRole('button').map(({ textContent }) => textContent)).toEqual([
    'AmbienteDo grão à xícara',
    'TrilhaOrigem e colheita',
    'MóduloDa flor ao fruto',
    ...[top, between, own].map((group) => `Grupo${group!.name}`),
  ]);
});

test('a level that fails to load says so instead of showing the previous one', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=chart/home&competitionId=201');
  const above = await card('Do grão à xícara');
  // Added only after the first level has loaded, so that the fault hits the request for the level
  // below.
  world.sandbox.faults.add({ on: 'GET /api/*/reports/adhesionScore/*', status: 500, times: 1 });
  await user.click(within(above).getByRole('button', { name: /^Detalhar/ }));
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await card('Origem e colheita');
  // The new level must replace the old blocks, not join them.
  expect(screen.queryByText('Do grão à xícara', { selector: 'section > h2' })).toBeNull();
});

test('administrators see only the charts for which they have the right', async () => {
  const profile: AdminProfile | undefined = world.sandbox.world.instances[0]?.admin_profiles.find(
    ({ name }) => name === 'Pessoas das cafeterias',
  );
  // Adds the right to the charts by environment, and to no others, so a single tab is expected at
  // the end.
  profile?.permissions.push({ permission_id: 'ChartReport' });
  const user = openAdministration(world, 'lia', '#/menu');
  await user.click(await screen.findByRole('button', { name: 'Gerenciar' }));
  await user.click(await screen.findByRole('button', { name: 'Analytics' }));
  const tabs = await screen.findAllByRole('tab');
  expect(tabs.map(({ textContent }) => textContent)).toEqual(['Desempenho por ambiente']);
});
