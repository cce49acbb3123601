import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { setOnline, startWorld } from '../../../tests/world';
import { setNavigator } from '../addresses/navigation';
import { loadUserRelated, selectUserRelated } from '../environment/userRelated';
import { addNotificationError } from '../notifications/notices';
import { selectIsLoggedIn, selectSession } from '../store/auth';
import { createAppStore } from '../store/store';
import { selectUi, showAlert } from '../store/ui';
import { acquireSession } from './acquireSession';
import { logout } from './logout';
import { readStoredKey } from './storedSession';

let world: Awaited<ReturnType<typeof startWorld>>;
let address: string | undefined;

beforeEach(async () => {
  world = await startWorld();
  address = undefined;
  setNavigator((to) => {
    address = to;
  });
});
afterEach(async () => {
  setOnline(true);
  await world.close();
});

/** Follows a sign-in link and confirms that its account replaces the current one. */
async function followLink(store: ReturnType<typeof createAppStore>, key: string) {
  const signedIn = store.dispatch(acquireSession(key));
  await vi.waitFor(() => expect(selectUi(store.getState()).alert?.onConfirm).toBeTruthy());
  selectUi(store.getState()).alert?.onConfirm?.();
  await signedIn;
}

/** Starts the application again: an empty store on the same device. */
async function restart() {
  const store = createAppStore();
  await store.dispatch(acquireSession());
  return store.getState();
}

test('a key becomes a session that a restart brings back, offline too', async () => {
  const { key, userId } = world.signIn('aurora', 'ana');
  const store = createAppStore();
  await store.dispatch(acquireSession(key));
  expect(selectSession(store.getState())).toMatchObject({ userId, customerId: 'aurora' });

  expect(selectIsLoggedIn(await restart())).toBe(true);
  setOnline(false);
  expect(selectSession(await restart()).userId).toBe(userId);
});

test.each([
  { fault: 'the network is down', drop: true },
  { fault: 'the service is broken', status: 503 },
])('a session goes on although $fault', async ({ drop, status }) => {
  const { userId } = world.signIn('aurora', 'ana');
  world.sandbox.faults.add({ on: 'GET /api/login/*', drop, status });
  expect(selectSession(await restart()).userId).toBe(userId);
});

test('a refused key is forgotten and leads to the sign-in form of the same company', async () => {
  world.signIn('aurora', 'ana');
  localStorage.setItem('customerId', 'aurora');
  world.sandbox.world.sessions.length = 0;
  expect(selectIsLoggedIn(await restart())).toBe(false);
  expect(readStoredKey()).toBeUndefined();
  expect(address).toBe('/loginform?customerId=aurora');
});

test('a link takes the place of another person’s session without a question once that has ended', async () => {
  world.signIn('aurora', 'ana');
  world.sandbox.world.sessions.length = 0;
  const { key, user_id } = world.sandbox.signIn('aurora', 'davi');
  const store = createAppStore();
  await store.dispatch(acquireSession(key));
  expect(selectSession(store.getState()).userId).toBe(user_id);
});

test('a session that ends leaves alone the one that another window has stored since', async () => {
  const { store, signIn, sandbox } = world;
  signIn('aurora', 'ana');
  const { key } = sandbox.signIn('aurora', 'davi');
  await followLink(createAppStore(), key);

  await store.dispatch(logout());
  expect(selectIsLoggedIn(store.getState())).toBe(false);
  expect(address).toBe('/login');
  expect(readStoredKey()).toBe(key);
  await vi.waitFor(() => expect(sandbox.world.sessions).toMatchObject([{ key }]));
});

test('a window without a session of its own ends no other', async () => {
  const { key } = world.signIn('aurora', 'ana');
  await createAppStore().dispatch(logout());
  expect(address).toMatch(/^\/loginform/);
  expect(readStoredKey()).toBe(key);
  expect(world.sandbox.world.sessions).toMatchObject([{ key }]);
});

test('another person’s key brings none of the earlier person’s data, notices and questions', async () => {
  const { store, signIn, sandbox } = world;
  signIn('aurora', 'ana');
  const { customerId = '', userId = '' } = selectSession(store.getState());
  await store.dispatch(loadUserRelated(customerId, userId));
  expect(selectUserRelated(store.getState()).name).toBeTruthy();
  store.dispatch(addNotificationError('Ana’s answer waits on this device.'));
  store.dispatch(showAlert({ message: 'Send Ana’s answer?' }));

  await followLink(store, sandbox.signIn('aurora', 'davi').key);
  expect(selectSession(store.getState()).userId).not.toBe(userId);
  expect(selectUserRelated(store.getState())).toEqual({});
  expect(selectUi(store.getState())).toMatchObject({ notifications: [], alert: null });
});
