/*
 * Opens the ranking page in a simulated world and checks both what the learner sees and what was
 * requested. A test first changes settings, people or faults where it needs to, then calls `open`,
 * then acts through the returned user. Names are read from the document and requests from the
 * store, so a test can tell a wrong display from a wrong question to the service. All tests share
 * the variable `world`, which is set before each one and closed after it.
 */
import { act, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadInstanceSettings } from '~/core/instance/loads';
import { changeSetting } from '../../../sandbox/world/settings';
import { findEnvironment } from '../../../sandbox/world/standings';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { Competition } from '../Competition';
// The application loads this file only when the ranking opens. Importing it here spares the tests the wait.
import './Leaderboard';

/**
 * The helpers read this variable when they are called, so it must be set before any of them runs.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Mounts the page under a route with `:competitionId`, because the page takes the id from the
 * address. The instance's settings are awaited before the user is handed back.
 */
async function open(customerId: string, login: string, competitionId: number) {
  const routes = [{ path: '/competition/:competitionId', element: <Competition main="leaderboard" /> }];
  const addresses = [`/competition/${competitionId}`];
  const { user } = await openScreens({ world, routes, addresses, customerId, login });
  await world.store.dispatch(loadInstanceSettings(customerId));
  return user;
}

/**
 * Names come in document order, so comparing two results also compares the order of the rows.
 */
const namesShown = () =>
  Array.from(document.querySelectorAll('.PlaceRow__name'), ({ textContent }) => textContent);

/** Addresses and parameters of all requests for a ranking. */
const requested = (name: 'competitionRankingIndividual' | 'competitionRankingGroupUsers') =>
  Object.keys(world.store.getState().services[name]?.request ?? {});

/**
 * A boolean only switches a setting on or off, while a string switches it on and also sets its
 * value: `{ x: 'custom' }` becomes `{ enabled: true, value: 'custom' }`. The one caller runs it
 * before `open`, so that the page starts with the changed settings.
 */
function switchOn(customerId: string, competitionId: number, switches: Record<string, boolean | string>) {
  const instance = world.sandbox.world.instances.find((one) => one.customer_id === customerId)!;
  const { settings } = findEnvironment(instance, competitionId);
  for (const [id, value] of Object.entries(switches)) {
    changeSetting(settings, id, typeof value === 'string' ? { enabled: true, value } : { enabled: value });
  }
}

test('a ranking of the best three also shows the learner', async () => {
  await open('aurora', 'ana', 202);
  await waitFor(() => expect(namesShown()).toHaveLength(3));
  // Four rows are requested although three names appear. Comparing the whole array also fails the
  // test if a second, different request goes out.
  expect(requested('competitionRankingIndividual')).toEqual([expect.stringContaining('skip,1/take,4/')]);
});

test('"load more" continues the ranking, also after a failure', async () => {
  const user = await open('veloz', 'adriana.almeida', 415);
  await user.click(await screen.findByRole('button', { name: 'Individual' }));
  await waitFor(() => expect(namesShown()).toHaveLength(10));
  const first = namesShown();

  // Added only after the first ten rows have arrived, so that the failure meets the request for
  // the next rows and not the first one.
  world.sandbox.faults.add({ on: 'GET /api/*/ranking/competition/415', status: 500 });
  await user.click(screen.getByRole('button', { name: 'Carregar mais' }));
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await waitFor(() => expect(namesShown()).toHaveLength(20));
  // The first ten names must be unchanged, and all twenty must differ. Together this shows that
  // the retry went on after row ten and did not load the first rows again.
  expect(namesShown().slice(0, 10)).toEqual(first);
  expect(new Set(namesShown()).size).toBe(20);
  // The failure is reported at the list, with its own retry button, and must not raise a
  // notification as well.
  expect(world.store.getState().ui.notifications).toEqual([]);
});

test('a filter by modules doesn’t apply to rankings without that filter', async () => {
  const user = await open('aurora', 'ana', 201);
  const choose = async (name: string) => user.click(await screen.findByRole('button', { name }));
  await choose('Individual');
  // Opening by keyboard is the case in which the dropdown moves the focus into its search field. A
  // click would not cover that.
  act(() => screen.getByRole('button', { name: 'Filtrar' }).focus());
  await user.keyboard('{Enter}');
  expect(document.activeElement?.matches('#groupFilter')).toBe(true);
  await user.click(await screen.findByRole('checkbox', { name: 'Terroir da Mantiqueira' }));
  // The filter is applied after a pause of one second, hence the wait. New keys are added at the
  // end of the object, so the last one belongs to the latest new request.
  await waitFor(() => expect(requested('competitionRankingIndividual').at(-1)).toContain('rounds,2010102/'));

  await choose('Gente do balcão');
  // `rounds,` with nothing behind it shows that the ticked module was dropped on the way to the
  // custom ranking.
  await waitFor(() =>
    expect(requested('competitionRankingIndividual').at(-1)).toContain(
      'rounds,/userName,/customGroupRankingId,2',
    ),
  );
  expect(screen.queryByRole('button', { name: /Filtrar/ })).toBeNull();
  await choose('Individual');
  await screen.findByRole('button', { name: 'Filtrar' });
});

test('the ranking’s page stays open while the company’s own rankings load', async () => {
  // With both built-in rankings off, only the custom ones can fill the page, and their list is
  // delayed by 300 ms.
  switchOn('aurora', 201, { enable_group_ranking: false, enable_user_ranking: false });
  world.sandbox.faults.add({ on: 'GET /api/*/customGroupRankings', delay: 300 });
  await open('aurora', 'ana', 201);
  const turnedAway = 'Os rankings deste ambiente não estão abertos para você.';
  // The heading is there before the delayed list, so the next check looks at the page while it is
  // still loading. An empty list of choices must not yet count as a missing permission.
  await screen.findByRole('heading', { name: 'Ranking' });
  expect(screen.queryByText(turnedAway)).toBeNull();
  // Custom rankings of people come before those of groups, whatever their order in the list.
  const chosen = await screen.findByRole('button', { name: 'Gente do balcão' });
  expect(chosen.getAttribute('aria-pressed')).toBe('true');
  expect(screen.queryByText(turnedAway)).toBeNull();
});

test('the page says how often the ranking of groups is updated, in the learner’s language', async () => {
  const veloz = world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'veloz')!;
  // Both changes come before `open`. The number must turn up in the text, and the English wording
  // must follow from the person's language.
  veloz.token_information.update_ranking_internal_in_minutes = 30;
  veloz.people.find(({ login }) => login === 'adriana.almeida')!.language_id = 'en-US';
  await open('veloz', 'adriana.almeida', 415);
  await screen.findByText(/every 30 minutes/);
});

test('one of the company’s own rankings leads back, also if the service names no way', async () => {
  const user = await open('aurora', 'ana', 201);
  const press = async (name: string | RegExp) => user.click(await screen.findByRole('button', { name }));
  await press('Torrefação e cafeterias');
  await press(/º Cafeterias/);
  await screen.findByText('Nara Pires');
  await press('Início');
  await screen.findByRole('button', { name: /º Torrefação/ });
});

test('the filter says that modules could not be loaded, and loads them again', async () => {
  // Has to be in place before the filter is opened, because opening it is what requests the
  // modules.
  world.sandbox.faults.add({ on: 'GET /ws/getTrack.aspx', status: 400 });
  const user = await open('aurora', 'ana', 201);
  await user.click(await screen.findByRole('button', { name: 'Filtrar' }));
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await screen.findByRole('checkbox', { name: 'Terroir da Mantiqueira' });
});
