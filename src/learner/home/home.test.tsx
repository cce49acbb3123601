/*
 * Runs the learner's home against a sandbox server and checks it the way people use it, by texts,
 * buttons and headings. Each test signs somebody in at a company and opens an address; some first
 * change the sandbox's records or make requests fail. Results are mostly awaited, because the
 * screens load their data after they are drawn.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { barriers } from '../../../tests/drawInApp';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { Home } from './Home';

// Replaced, because the test environment has no canvas.
vi.mock('~/shell/ui/charts/RadarChart', () => ({ RadarChart: () => null }));

/**
 * Started anew before each test and closed after it, since tests add faults and alter records in
 * it.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * The last route catches every address outside the home. Its heading tells a test that a click has
 * led away from there.
 */
const routes = [
  { path: '/home', element: <Home main="content" /> },
  { path: '/home/leaderboard', element: <Home main="leaderboard" /> },
  { path: '*', element: <h1>Adiante</h1> },
];
const open = (customerId: string, login: string, address = '/home') =>
  openScreens({ world, routes, addresses: [address], customerId, login });

/**
 * Environments and tracks are both articles, and an unfolded environment contains those of its
 * tracks. They are listed in document order, so an environment comes directly before its own
 * tracks.
 */
const cards = () => Array.from(document.querySelectorAll<HTMLElement>('article'));
/**
 * Takes the first h2 in each card, which for an unfolded environment is its own name and not that
 * of a track.
 */
const namesOf = (shown: HTMLElement[]) => shown.map((card) => card.querySelector('h2')?.textContent);

test('learners filter tracks by "mandatory" and by their progress, starting on the first page', async () => {
  // Starts on the second page on purpose: the eight cards there differ from the ten expected at
  // the end, so the test notices if the page number outlives a change of filter.
  const { user } = await open('veloz', 'marta', '/home?part=2');
  await waitFor(() => expect(cards()).toHaveLength(8));
  const filter = (name: string) => user.click(screen.getByText(name, { selector: 'button' }));
  await filter('Obrigatória');
  await filter('Em andamento');
  await waitFor(() => expect(namesOf(cards())).toContain('Antes de sair'));
  for (const card of cards()) {
    expect(card.textContent).toMatch(/Obrigatória.*Em andamento.*Expir\S+ em [\d/]+ \d\d:\d\d/);
  }
  expect(await barriers()).toEqual([]);

  await filter('Em andamento');
  await filter('Não iniciada');
  await user.click(await screen.findByText('Mostrar todas'));
  await waitFor(() => expect(cards()).toHaveLength(10));
});

test('an environment unfolds its tracks, also if the tab with all tracks was never open', async () => {
  const { user } = await open('veloz', 'rafael', '/home?tab=competition');
  await waitFor(() => expect(namesOf(cards())[0]).toBe('Boas-vindas à Veloz'));
  await screen.findByText('Chave na ignição');
  const [welcome] = cards();
  // Added only after the home has loaded and just before the click, because unfolding the card is
  // what requests the tracks here. The test never clears the fault, yet the retry must succeed, so
  // it counts on the fault being used up by the first request.
  world.sandbox.faults.add({ on: 'GET /api/*/tracks/allTracksByUser', status: 500 });
  await user.click(within(welcome!).getByRole('button', { name: /^Ver trilhas/ }));
  await user.click(await within(welcome!).findByRole('button', { name: 'Tentar de novo' }));
  // The first card is the environment itself, so its tracks are compared from index 1.
  await waitFor(() =>
    expect(namesOf(cards()).slice(1, 5)).toEqual([
      'Código de conduta',
      'Primeira semana',
      'Campanha do agasalho',
      'Semana da segurança',
    ]),
  );
});

test('a mandatory environment comes first, though it is the last of many', async () => {
  const veloz = world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
  const last = veloz.environments.find(({ record }) => record.competition_id === 412)!.record;
  // Changed before the home opens, so that the first response already carries it.
  last.is_mandatory = true;
  await open('veloz', 'marta', '/home?tab=competition');
  // Looks among the first three and not only at the very first, since other mandatory environments
  // with lower ids may stand before it.
  await waitFor(() => expect(namesOf(cards()).slice(0, 3)).toContain(last.name));
  expect(cards()).toHaveLength(10);
});

test('after failures, the learner’s own numbers load again by themselves, other parts of the home by a button', async () => {
  // The learner's own rank and the list of the best use the same address, so this fault hits both.
  // It lasts for 99 requests because the own rank is requested again and again and would soon use
  // up a shorter one.
  world.sandbox.faults.add({ on: 'GET /api/*/ranking/general', status: 500, times: 99 });
  const { user } = await open('aurora', 'ana');
  const tryAgain = await screen.findByRole('button', { name: 'Tentar de novo' });
  world.sandbox.faults.clear();
  await user.click(tryAgain);
  await screen.findByText('Lucía Fernández');
  const badge = (name: string) => screen.getByText(name).closest('.HomeHeaderBadge')?.textContent;
  // Nothing is clicked for these two numbers; the button above belongs to another part, so they
  // must arrive through the repeated request.
  await waitFor(() => expect([badge('Posição'), badge('Pontos')].join()).toMatch(/\dº.*\d/));
});

test('an administrator tries the new home and gives it to everybody', async () => {
  const { user } = await open('aurora', 'marina');
  await user.click(await screen.findByText('Clique aqui para experimentar'));
  await user.click(await screen.findByText(/^Clique aqui para aplicar/));
  await waitFor(() => expect(screen.queryByText(/^Clique aqui para aplicar/)).toBeNull());
  // Reads the sandbox's own data, because the vanished text alone wouldn't prove that the setting
  // was saved.
  const { settings } = world.sandbox.world.instances[0]!;
  expect(settings).toContainEqual({ setting_id: 'enable_my_profile_v2', enabled: true, value: '' });
});

test('the new home loads the learner’s environments itself', async () => {
  const { user } = await open('veloz', 'rafael');
  await within(await screen.findByRole('region', { name: 'Conquistas' })).findByText('Ver tudo');
  await screen.findByRole('button', { name: 'Notificações (1)' });
  // Leads to an address outside the home, where the catch-all route shows its heading.
  await user.click(screen.getByRole('button', { name: 'Avatar' }));
  await screen.findByRole('heading', { name: 'Adiante' });
});
