/*
 * Checks which session the application ends up with after a sign-in link, a restart or a sign-out,
 * and what stays on the device. Each store stands for one window or one start of the application,
 * while all stores of a test share the same device storage and simulated service. The tests
 * therefore compare three places: the session in a store, the key on the device and the sessions
 * that the service still has.
 */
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
/**
 * Where the application navigated last; undefined as long as it has stayed where it was.
 */
let address: string | undefined;

beforeEach(async () => {
  world = await startWorld();
  address = undefined;
  setNavigator((to) => {
    address = to;
  });
});
afterEach(async () => {
  // One test goes offline, which would otherwise carry over into the next.
  setOnline(true);
  await world.close();
});

/** Follows a sign-in link and confirms that its account replaces the current one. */
async function followLink(store: ReturnType<typeof createAppStore>, key: string) {
  // Not awaited yet, because the promise settles only after the question has been answered below.
  const signedIn = store.dispatch(acquireSession(key));
  // Waits for a question that can be confirmed, so an alert without onConfirm that is already open
  // isn't mistaken for it.
  await vi.waitFor(() => expect(selectUi(store.getState()).alert?.onConfirm).toBeTruthy());
  selectUi(store.getState()).alert?.onConfirm?.();
  await signedIn;
}

/** Starts the application again: an empty store on the same device. */
async function restart() {
  // The new store has no session, so whatever it gets without a key must come from the device.
  const store = createAppStore();
  await store.dispatch(acquireSession());
  return store.getState();
}

test('a sign-in key gives a session that goes on after a restart, also offline', async () => {
  const { key, userId } = world.signIn('aurora', 'ana');
  const store = createAppStore();
  await store.dispatch(acquireSession(key));
  expect(selectSession(store.getState())).toMatchObject({ userId, customerId: 'aurora' });

  expect(selectIsLoggedIn(await restart())).toBe(true);
  // Offline, the stored session is used without asking the service.
  setOnline(false);
  expect(selectSession(await restart()).userId).toBe(userId);
});

const WEB_PAGE = ' <!doctype html><title>Blocked</title>';

// None of these responses is the service's own verdict on the key, so the key must stay. That
// includes 403 and 404 when the body is a web page instead of JSON.
test.each([
  { response: 'no response', drop: true },
  { response: 'an error of the service', status: 503 },
  { response: 'too many requests', status: 429 },
  { response: 'a request that took too long', status: 408 },
  { response: 'a web page', status: 200, body: WEB_PAGE },
  { response: 'a web page about a forbidden address', status: 403, body: WEB_PAGE },
  { response: 'a web page about a missing address', status: 404, body: WEB_PAGE },
])('a session goes on after a restart with $response', async ({ response: _, ...fault }) => {
  const { key, userId } = world.signIn('aurora', 'ana');
  // One fault is enough: with a stored session for the key, the request isn't repeated.
  world.sandbox.faults.add({ on: 'GET /api/login/*', ...fault });
  expect(selectSession(await restart()).userId).toBe(userId);
  expect(readStoredKey()).toBe(key);
});

// Here the service itself answers in JSON. Status 200 counts as a refusal too if the result has no
// access token.
test.each([
  { refusal: 'an error', status: 403, body: { errors: [{ message: 'The key has expired.' }] } },
  { refusal: 'a response without a session', status: 200, body: { result: {} } },
])(
  'a key refused by $refusal is removed from the device and leads to the sign-in form of the same company',
  async ({ refusal: _, ...fault }) => {
    world.signIn('aurora', 'ana');
    // The address of the sign-in form expected below takes its company from here.
    localStorage.setItem('customerId', 'aurora');
    world.sandbox.faults.add({ on: 'GET /api/login/*', ...fault });
    expect(selectIsLoggedIn(await restart())).toBe(false);
    expect(readStoredKey()).toBeUndefined();
    expect(address).toBe('/loginform?customerId=aurora');
  },
);

test('a link with a key replaces another person’s session without a question if that session has ended', async () => {
  world.signIn('aurora', 'ana');
  // Ends Ana's session at the service while the device still keeps her key. This must come before
  // the next sign-in, whose session would be removed as well.
  world.sandbox.world.sessions.length = 0;
  const { key, user_id } = world.sandbox.signIn('aurora', 'davi');
  const store = createAppStore();
  // Nobody answers a question here, so the test would not get past this line if one were asked.
  await store.dispatch(acquireSession(key));
  expect(selectSession(store.getState()).userId).toBe(user_id);
});

test('signing out in one window leaves the session that another window has stored since', async () => {
  const { store, signIn, sandbox } = world;
  signIn('aurora', 'ana');
  const { key } = sandbox.signIn('aurora', 'davi');
  // Another window on the same device: it replaces the stored key, while the first store still has
  // Ana's session.
  await followLink(createAppStore(), key);

  await store.dispatch(logout());
  expect(selectIsLoggedIn(store.getState())).toBe(false);
  expect(address).toBe('/login');
  expect(readStoredKey()).toBe(key);
  // Only Ana's session may end at the service, which can happen a little after the sign-out
  // itself.
  await vi.waitFor(() => expect(sandbox.world.sessions).toMatchObject([{ key }]));
});

test('signing out in a window without a session doesn’t end another window’s session', async () => {
  const { key } = world.signIn('aurora', 'ana');
  await createAppStore().dispatch(logout());
  expect(address).toMatch(/^\/loginform/);
  expect(readStoredKey()).toBe(key);
  expect(world.sandbox.world.sessions).toMatchObject([{ key }]);
});

test('after a sign-in by another person’s key, nothing of the earlier person’s data, notices and questions is left', async () => {
  const { store, signIn, sandbox } = world;
  signIn('aurora', 'ana');
  const { customerId = '', userId = '' } = selectSession(store.getState());
  await store.dispatch(loadUserRelated(customerId, userId));
  // Makes sure that there is something to lose; otherwise the empty object expected below would
  // prove nothing.
  expect(selectUserRelated(store.getState()).name).toBeTruthy();
  store.dispatch(addNotificationError('Ana’s answer waits on this device.'));
  store.dispatch(showAlert({ message: 'Send Ana’s answer?' }));

  // Uses the same store, so the change of person has to clear what is already loaded in it.
  await followLink(store, sandbox.signIn('aurora', 'davi').key);
  expect(selectSession(store.getState()).userId).not.toBe(userId);
  expect(selectUserRelated(store.getState())).toEqual({});
  expect(selectUi(store.getState())).toMatchObject({ notifications: [], alert: null });
});
