/*
 * Runs loads against a simulated service, whose records and faults the tests change, and follows
 * each response through the kept responses in `services` to the entities that screens read.
 * Because `loadEntity` never rejects, the tests look at the store instead: the title in the
 * settings, the notices, the service errors and the fetching flags. Faults, clock changes and
 * going offline must come before the dispatch that they are meant to affect. The world is rebuilt
 * for every test, but the maps inside `loadEntity.ts` live as long as the module.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setOnline, startWorld } from '../../../tests/world';
import { setNavigator } from '../addresses/navigation';
import { loadInstanceColors, loadInstanceSettings, loadInstanceSettingsLogo } from '../instance/loads';
import { logout } from '../session/logout';
import { selectInstanceSetting } from '../settings';
import { loggedOut, selectIsLoggedIn } from '../store/auth';
import { clearEntity, mergeEntityResult, selectEntity, selectResults } from '../store/entities';
import { selectIsFetching, selectServiceError } from '../store/services';
import { loadEntity } from './loadEntity';

let world: Awaited<ReturnType<typeof startWorld>>;

let now = Date.now();

beforeEach(async () => {
  // Without fake timers, `setSystemTime` replaces only the date, so timeouts still run. The
  // counter lives outside the tests: the third one starts 6,000 ms after the time read when the
  // module was loaded.
  now += 2000;
  vi.setSystemTime(now);
  world = await startWorld();
  world.signIn('aurora', 'ana');
});
afterEach(async () => {
  // Real timers come back first, because a test may end while `setTimeout` is faked, and closing
  // could then wait for a timer that nobody advances.
  vi.useRealTimers();
  setOnline(true);
  await world.close();
});

/**
 * Fills the same entity as `loadInstanceSettings`, but without `isPersistent`, so a failure leads
 * to a notice instead of a silent repeat.
 */
const loadTestSettings = (customerId: string) =>
  loadEntity({ name: 'instanceSettings', url: `/${customerId}/infos/settings` });

const titleOf = () => selectInstanceSetting(world.store.getState(), 'url_title')?.value;
const notices = () => world.store.getState().ui.notifications.map(({ message }) => message);

test('a load fills its entity, offline from the response that was kept for the same request', async () => {
  const { store } = world;
  await store.dispatch(loadInstanceSettings('aurora'));
  const online = titleOf();
  expect(online).toBeTruthy();

  // Another customer's settings overwrite the entity. Otherwise the title expected after the
  // offline load could simply be left over from the first one.
  await store.dispatch(loadInstanceSettings('veloz'));
  expect(titleOf()).not.toBe(online);

  setOnline(false);
  await store.dispatch(loadInstanceSettings('aurora'));
  expect(titleOf()).toBe(online);
  expect(notices()).toEqual([]);
});

test.each([
  { fault: 'the network is down, though the browser says that it is online', drop: true },
  { fault: 'a server on the way sends a web page', status: 200, body: '<!doctype html>' },
])('a load uses the kept response if $fault', async ({ fault: _, ...fault }) => {
  const { store, sandbox } = world;
  await store.dispatch(loadInstanceSettings('aurora'));
  const online = titleOf();
  await store.dispatch(loadInstanceSettings('veloz'));

  // Two times: once for aurora's load and once for serra's.
  sandbox.faults.add({ ...fault, on: 'GET /api/*/infos/settings', times: 2 });
  await store.dispatch(loadInstanceSettings('aurora'));
  expect(titleOf()).toBe(online);
  expect(notices()).toEqual([]);

  // Nothing is kept for serra. If the browser said that it was offline, this load would end
  // quietly with a `NetworkError`; here the request itself fails, so people get a notice.
  await store.dispatch(loadTestSettings('serra'));
  expect(notices()).toEqual([expect.stringContaining('Sem conexão')]);
});

test('a kept response isn’t shown to the next person, though their requests are equal', async () => {
  const { store, signIn } = world;
  const loadOwnRank = loadEntity({
    name: 'generalRankingUser',
    url: '/aurora/ranking/general',
    params: { onlyUserLoggedRanking: true },
  });
  const shown = () => selectEntity(store.getState(), 'generalRankingUser');
  const nothing = shown();
  await store.dispatch(loadOwnRank);
  const own = shown();
  expect(own).not.toEqual(nothing);

  // The address and parameters stay equal, so both people share one key. Only the `viewer` stored
  // with the response keeps Ana's ranking from Davi.
  signIn('aurora', 'davi');
  setOnline(false);
  await store.dispatch(loadOwnRank);
  expect(shown()).toEqual(nothing);

  signIn('aurora', 'ana');
  // The device is still offline, so this ranking can only come from the response kept for Ana,
  // which must outlast Davi's sign-in.
  await store.dispatch(loadOwnRank);
  expect(shown()).toEqual(own);
});

test('two entities that load the same list at once both get its newest records', async () => {
  const { store, sandbox, signIn } = world;
  signIn('aurora', 'marina');
  const { skills } = sandbox.world.instances[0]!;
  const load = async () => {
    // The undefined parameter makes the keys differ: `/aurora/skills/take,99` and
    // `/aurora/skills/search,/take,99`. Each load must therefore keep the response under its own
    // key, even if both share one request.
    const url = '/aurora/skills';
    await Promise.all([
      store.dispatch(loadEntity({ name: 'skills', url, params: { take: 99 } })),
      store.dispatch(loadEntity({ name: 'roundsAll', url, params: { search: undefined, take: 99 } })),
    ]);
    const { entities } = store.getState();
    return (['skills', 'roundsAll'] as const).map((name) => selectResults({ entities }, name).length);
  };
  expect(await load()).toEqual([skills.length, skills.length]);
  // Shortens the list in the service only. An entity that still read its older kept copy would
  // show one record too many.
  skills.pop();
  expect(await load()).toEqual([skills.length, skills.length]);
});

test('a late response to an older load is kept but not shown', async () => {
  const { store, sandbox } = world;
  sandbox.faults.add({ on: 'GET /api/aurora/infos/settings', delay: 150 });
  const older = store.dispatch(loadInstanceSettings('aurora'));
  await store.dispatch(loadInstanceSettings('veloz'));
  const newest = titleOf();

  await older;
  expect(titleOf()).toBe(newest);
  // Both responses are kept, one key for each customer, because a response is stored before the
  // load checks whether it is still the newest.
  expect(Object.keys(store.getState().services.instanceSettings?.request ?? {})).toHaveLength(2);
});

test('if a response is late, the page shows the kept one, and the late one replaces it', async () => {
  const { store, sandbox } = world;
  await store.dispatch(loadInstanceSettings('aurora'));
  const kept = titleOf();
  // Empties the entity but not the kept response. `isShown` still holds for this request, so it is
  // the empty entity that makes the load copy the kept response again.
  store.dispatch(clearEntity('instanceSettings'));
  const settings = sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!.settings;
  settings.find(({ setting_id }) => setting_id === 'url_title')!.value = 'Novo';

  vi.useFakeTimers({ toFake: ['setTimeout'] });
  sandbox.faults.add({ on: 'GET /api/aurora/infos/settings', delay: 20_000 });
  const load = store.dispatch(loadInstanceSettings('aurora'));
  // Exactly the time after which a page shows the kept response. The request itself needs 20,000
  // ms and is still running.
  await vi.advanceTimersByTimeAsync(5_000);
  expect(titleOf()).toBe(kept);
  expect(selectIsFetching(store.getState(), 'instanceSettings')).toBe(false);
  await vi.advanceTimersByTimeAsync(20_000);
  await load;
  expect(titleOf()).toBe('Novo');
});

test('a response that arrives after a sign-out doesn’t fill the store again', async () => {
  const { store, sandbox } = world;
  sandbox.faults.add({ on: 'GET /api/aurora/infos/settings', delay: 300 });
  // Not awaited, so that the load notes the number of sign-outs before `logout` raises it.
  const load = store.dispatch(loadInstanceSettings('aurora'));
  await store.dispatch(logout());
  await load;
  expect(titleOf()).toBeUndefined();
  // The success is recorded even after a sign-out as long as no newer load exists; otherwise the
  // spinner would stay.
  expect(selectIsFetching(store.getState(), 'instanceSettings')).toBe(false);
});

test('a request that changes something never gets a kept response', async () => {
  const { store } = world;
  // Since `patch` counts as a write, the error is thrown on without looking for a kept response.
  const write = loadEntity({ name: 'user', url: '/aurora/users/1/language', method: 'patch', data: {} });
  setOnline(false);
  await store.dispatch(write);
  expect(selectServiceError(store.getState(), 'user').message).toBe('Network is needed!');
  expect(notices()).toEqual([expect.stringContaining('Sem conexão')]);
});

test('a failed load shows a notice and keeps the data that were shown', async () => {
  const { store, sandbox } = world;
  await store.dispatch(loadInstanceSettings('aurora'));
  const before = titleOf();

  sandbox.faults.add({ on: 'GET /api/aurora/infos/settings', status: 500 });
  // A response for this address is kept, but a load that isn't persistent may not fall back on it
  // after an error of the service.
  await store.dispatch(loadTestSettings('aurora'));
  expect(titleOf()).toBe(before);
  expect(notices()).toEqual([expect.stringContaining('não pôde ser carregado')]);
  expect(selectIsLoggedIn(store.getState())).toBe(true);
});

test.each([500, 429, 403])('after status %i, a persistent load is repeated', async (status) => {
  const { store, sandbox } = world;
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  sandbox.faults.add({ on: 'GET /api/aurora/infos/settings', status, body: '<!doctype html>' });
  await store.dispatch(loadInstanceSettings('aurora'));
  expect(titleOf()).toBeUndefined();
  // Changes the settings in the store by hand, as some screens do. The failed load must still be repeated.
  store.dispatch(mergeEntityResult('instanceSettings', {}));

  // The pause before the repeat was set with the faked `setTimeout`, so it must run out before
  // real timers return. The repeated load then finishes in real time.
  vi.advanceTimersByTime(2_000);
  vi.useRealTimers();
  await vi.waitUntil(titleOf);
  expect(notices()).toEqual([]);
});

test('several loads that find the session ended lead to the sign-in form once', async () => {
  const { store, sandbox } = world;
  const go = vi.fn();
  setNavigator(go);
  sandbox.faults.add({ on: 'GET /api/aurora/infos/*', status: 401, times: 3 });
  // Three different entities, so each load is the newest for its name and none is ignored as
  // outdated.
  const loads = [loadInstanceSettings, loadInstanceColors, loadInstanceSettingsLogo];
  await Promise.all(loads.map((load) => store.dispatch(load('aurora'))));
  expect(selectIsLoggedIn(store.getState())).toBe(false);
  expect(go).toHaveBeenCalledExactlyOnceWith('/loginform?customerId=aurora', { replace: true });
  expect(notices()).toEqual([expect.stringMatching(/^Your session has ended/)]);
});

test('a visitor’s load that gets a 401 leaves the other data in place', async () => {
  const { store, sandbox } = world;
  store.dispatch(loggedOut());
  // Loaded after the sign-out, so that a visitor has data which the 401 could wrongly remove.
  await store.dispatch(loadInstanceSettings('aurora'));
  sandbox.faults.add({ on: 'GET /api/aurora/infos/logo', status: 401 });
  await store.dispatch(loadInstanceSettingsLogo('aurora'));
  expect(selectServiceError(store.getState(), 'instanceLogo').message).toBeDefined();
  expect(titleOf()).toBeTruthy();
});
