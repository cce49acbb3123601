/*
 * Drives the learner's environment screen through a simulated service and checks what reaches the
 * page, the store and the stored records. Every test gets a fresh `world`, whose sandbox holds
 * both those records and the faults that requests run into. A test usually prepares the sandbox,
 * mounts the routes with `open` and then acts as the learner. Records and faults that should
 * affect the first requests have to be in place before `open`; faults for a later step are added
 * just before that step.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { sameId } from '~/core/legacy';
import { selectIdentity, selectIsLoggedIn } from '~/core/store/auth';
import { dismissAlert } from '~/core/store/ui';
import { openScreens } from '../../tests/openScreens';
import { setOnline, startWorld } from '../../tests/world';
import { Competition } from './Competition';
// The environment's screen loads the track only when it is shown. Importing it here spares the tests the
// wait.
import './track/Track';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
// One test ends while still offline, so the network is switched on again here; otherwise the next
// test could start without one.
afterEach(async () => {
  setOnline(true);
  await world.close();
});

/**
 * Mounts the same screen under two addresses, without a section and with the track, plus a bare
 * login page. Its heading "Entrar" is what tests wait for after a sign-out. Returns the `user` and
 * `router` that tests act with.
 */
function open(address: string) {
  const routes = [
    { path: '/competition/:competitionId', element: <Competition /> },
    { path: '/competition/:competitionId/track/:trackId', element: <Competition main="track" /> },
    { path: '/loginform', element: <h1>Entrar</h1> },
  ];
  return openScreens({ world, routes, addresses: [address] });
}

/**
 * Queries by role skip hidden elements, so this also waits until the environment's page is no
 * longer hidden.
 */
const panelOf = (environment: string) => screen.findByRole('region', { name: environment });

test('opening another environment’s address shows the learner’s points there', async () => {
  const { router } = await open('/competition/201');
  const before = await panelOf('Do grão à xícara');
  await within(before).findByText('1.008');

  // Both addresses match the same route, so `Competition` stays mounted and just its parameter
  // changes. The key inside it has to drop the first environment's state.
  await router.navigate('/competition/202');
  const after = await panelOf('Atendimento que acolhe');
  await within(after).findByText('333');
  expect(screen.queryByText('1.008')).toBeNull();
});

// Each run combines two failures: the learner's points, and either the settings or the track. A
// single click must bring back both.
test.each(['GET /api/*/competitions/201/settings', 'GET /ws/getTrack.aspx'])(
  'one more try brings all that failed together with %s',
  async (on) => {
    world.sandbox.faults.add({ on, status: 500 });
    world.sandbox.faults.add({ on: 'GET /api/*/users/*/competitions/201', status: 500 });
    const { user } = await open('/competition/201/track/20101');
    // Looks only in the main part of the page, because the side panel has a retry button of its own.
    const tryAgain = () => within(screen.getByRole('main')).getByRole('button', { name: 'Tentar de novo' });
    // `tryAgain` throws while the button is missing, and `waitFor` repeats it until it returns the
    // button.
    await user.click(await waitFor(tryAgain));
    await within(await panelOf('Do grão à xícara')).findByText('1.008');
    await screen.findByRole('button', { name: /Da flor ao fruto/ });
  },
);

test('an environment whose own menus have no items yet opens with the standard ones', async () => {
  // The 404 carries a body with an error message. The screen has to take this as an empty menu,
  // not as a failed environment.
  const body = { count: 1, errors: [{ message: 'Nenhum item.' }] };
  world.sandbox.faults.add({ on: 'GET /api/*/competitions/201/menu/items', status: 404, body });
  await open('/competition/201/track/20101');
  await screen.findByRole('button', { name: /Da flor ao fruto/ });
  // Needs no waiting: once the track's modules are shown, the standard menu must be there as well.
  screen.getByRole('button', { name: 'Conquistas' });
});

test('a learner can load their points again after a failure', async () => {
  world.sandbox.faults.add({ on: 'GET /api/*/users/*/competitions/201', status: 500 });
  const { user } = await open('/competition/201/track/20101');
  await user.click(await screen.findByRole('button', { name: 'Tentar de novo' }));
  await within(await panelOf('Do grão à xícara')).findByText('1.008');
  // The failure is told where the points would stand, so no notice may appear in addition.
  expect(world.store.getState().ui.notifications).toEqual([]);
});

test('without a network, an environment that was never open says so in its page', async () => {
  setOnline(false);
  const address = '/competition/202/track/20201';
  const { router } = await open(address);
  // Finds both retry buttons: one in the message, one in the environment's page, which is drawn but still
  // hidden.
  const ways = () => screen.getAllByRole('button', { name: 'Tentar de novo', hidden: true });
  await waitFor(() => expect(ways()).toHaveLength(2));
  // The learner stays at the address they asked for, so that a retry can open it.
  expect(router.state.location.pathname).toBe(address);
});

test('the user menu changes a language that was switched off, but not without a network, and signs out', async () => {
  // Leaves English as the company's one language, although the page opens in Portuguese.
  world.sandbox.world.instances[0]!.languages = ['en-US'];
  const { user, router } = await open('/competition/201');
  // Matches both languages, because the menu button's label changes once English is chosen.
  const openMenu = async () => user.click(await screen.findByRole('button', { name: /Seu menu|Your menu/ }));
  const choose = async (name: string) => user.click(await screen.findByRole('menuitem', { name }));
  const english = () => screen.findByRole('menuitemradio', { name: 'English' });

  await openMenu();
  await choose('Alterar idioma');
  const choice = await english();
  // The network goes away only after the choice is on screen, so it's the click that fails and not
  // the opening of the menu.
  setOnline(false);
  await user.click(choice);
  await waitFor(() => expect(world.store.getState().ui.notifications[0]?.message).toContain('Sem conexão'));

  setOnline(true);
  await openMenu();
  await choose('Alterar idioma');
  await user.click(await english());
  await openMenu();
  // The English label shows that the second choice has taken effect.
  await choose('Sign out');
  await screen.findByRole('heading', { name: 'Entrar' });
  expect(selectIsLoggedIn(world.store.getState())).toBe(false);
  expect(router.state.location.pathname).toBe('/loginform');
});

test('a person who deletes their account is signed out once it is deleted', async () => {
  world.sandbox.faults.add({ on: 'DELETE /api/*/users/selfDeleteUserPermanently', status: 500 });
  const { user } = await open('/competition/201');
  await user.click(await screen.findByRole('button', { name: 'Seu menu' }));
  await user.click(await screen.findByRole('menuitem', { name: 'Excluir conta' }));
  const confirm = await screen.findByRole('button', { name: 'Confirmar' });
  // The same button is clicked again further down, so the dialog must stay open after the failed
  // deletion.
  await user.click(confirm);
  await waitFor(() => expect(world.store.getState().ui.notifications[0]?.type).toBe('error'));
  expect(selectIsLoggedIn(world.store.getState())).toBe(true);

  // Read before the second click, while the person is still signed in, to look for their record
  // afterwards.
  const { userId } = selectIdentity(world.store.getState());
  await user.click(confirm);
  await screen.findByRole('heading', { name: 'Entrar' });
  const people = world.sandbox.world.instances.flatMap((instance) => instance.people);
  expect(people.some(({ user_id }) => sameId(user_id, userId))).toBe(false);
});

test('if nobody can tell whether an account was deleted, its owner is signed out and reads so', async () => {
  const { user } = await open('/competition/201');
  await user.click(await screen.findByRole('button', { name: 'Seu menu' }));
  await user.click(await screen.findByRole('menuitem', { name: 'Excluir conta' }));
  const confirm = await screen.findByRole('button', { name: 'Confirmar' });
  const told = () => world.store.getState().ui.notifications.map(({ message }) => message);
  // Unlike the status 500 in the test above, `lose` leaves the outcome of the deletion open. The
  // first click gives one notice and keeps the dialog; the second ends at the login page.
  world.sandbox.faults.add({ on: 'DELETE /api/*/users/selfDeleteUserPermanently', lose: true });
  await user.click(confirm);
  await waitFor(() => expect(told()).toHaveLength(1));
  await user.click(confirm);
  await screen.findByRole('heading', { name: 'Entrar' });
  // The notice has to outlast the sign-out. Other notices may stand beside it.
  expect(told()).toContainEqual(expect.stringMatching(/^Não foi possível confirmar a exclusão/));
});

test('the bar on phones also has the entries of the header’s menu', async () => {
  const environments = world.sandbox.world.instances.flatMap((instance) => instance.environments);
  const { menu_items } = environments.find(({ record }) => record.competition_id === 201)!;
  menu_items.find(({ menu_group_id }) => menu_group_id === 'top_menu')!.menu_item_id = 'competition';
  await open('/competition/201');
  // The header's menu and the bar share one accessible name. The bar comes later in the page, so
  // it's the second match.
  const [, bar] = await screen.findAllByRole('navigation', { name: 'Menu do ambiente' });
  await within(bar!).findByText('Ambientes');
});

test.each([
  ['enable_group_ranking', true],
  ['enable_user_ranking_only_to_manager', false],
])('with only rankings of groups and %s on, whether the header leads to them: %s', async (id, isShown) => {
  const { environments } = world.sandbox.world.instances[0]!;
  const { settings } = environments.find(({ record }) => record.competition_id === 201)!;
  // Changes a stored setting, or adds it if the environment has no record of it.
  const change = (setting_id: (typeof settings)[number]['setting_id'], enabled: boolean) => {
    const stored = settings.find((one) => one.setting_id === setting_id);
    if (stored) stored.enabled = enabled;
    else settings.push({ setting_id, enabled, value: '' });
  };
  change('enable_competition_menu_management', false);
  change('enable_user_ranking', false);
  change('enable_user_ranking_only_to_manager', false);
  change('enable_group_ranking', true);
  // Comes last so that it overrides the lines above. In the second run it turns
  // `enable_user_ranking_only_to_manager` from false to true, and the header's button must go; the
  // first run merely repeats true for the groups and keeps the button.
  change(id as Parameters<typeof change>[0], true);
  await open('/competition/201/track/20101');
  // Waits for the page first, as a missing button would otherwise prove nothing.
  await screen.findByRole('button', { name: /Da flor ao fruto/ });
  expect(document.querySelector('#Header__btn-leaderboard') !== null).toBe(isShown);
});

test('a new learner is greeted once, also in an environment without a side menu', async () => {
  const environments = world.sandbox.world.instances.flatMap((instance) => instance.environments);
  const { settings, members } = environments.find(({ record }) => record.competition_id === 201)!;
  settings.find(({ setting_id }) => setting_id === 'show_side_menu')!.enabled = false;
  const newcomer = members.find(({ user_id }) => user_id === 101)!;
  newcomer.is_first_access = true;
  const alert = () => world.store.getState().ui.alert;

  const { router } = await open('/competition/201/track/20101');
  await waitFor(() => expect(alert()?.message).toMatch(/tour guiado/));
  // The greeting counts as given only when the stored record says so, too.
  await waitFor(() => expect(newcomer.is_first_access).toBe(false));
  // Clears the first greeting, so that any alert at the end must be a new one.
  world.store.dispatch(dismissAlert());

  await router.navigate('/loginform');
  await screen.findByRole('heading', { name: 'Entrar' });
  // Delays the learner's record on the second visit, which gives a greeting based on older data
  // the time to show.
  world.sandbox.faults.add({ on: 'GET /api/*/users/*/competitions/201', delay: 500 });
  await router.navigate('/competition/201/track/20101');
  await screen.findByRole('button', { name: /Da flor ao fruto/ });
  expect(alert()).toBeFalsy();
});
