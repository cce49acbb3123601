/*
 * Plays two windows of one device in a single process: they share localStorage, while
 * sessionStorage is swapped by hand. Both tests begin with lookIn, which leaves the device holding
 * the learner's key, and then check which sessions remain after a reload or a sign-out.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { selectAuth, selectSession } from '../store/auth';
import { createAppStore } from '../store/store';
import { acquireSession } from './acquireSession';
import { logout } from './logout';
import { enterSpyMode } from './spyAccess';
import { readStoredKey } from './storedSession';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(async () => {
  localStorage.clear();
  await world.close();
});

/** Signs an administrator in, whose second window then signs in as a learner. */
async function lookIn() {
  const { key, userId } = world.signIn('aurora', 'marina');
  const learner = world.sandbox.signIn('aurora', 'ana');
  for (const session of world.sandbox.world.sessions) session.is_vouched = session.key === learner.key;
  const { session } = selectAuth(world.store.getState());
  // Has to come before the learner's sign-in: while spyMode is 'true', writeStoredSession does not
  // tell other tabs about the new key.
  enterSpyMode(learner.user_id, { key, session: session! }, null);
  // Each window has its own session storage.
  const own = { ...sessionStorage };
  sessionStorage.clear();
  await createAppStore().dispatch(acquireSession(learner.key));
  Object.assign(sessionStorage, own);
  expect([readStoredKey(), localStorage.spyMode]).toEqual([learner.key, 'true']);
  return { key, userId };
}

test('an administrator who looks in as another person and reloads the window has their own session again', async () => {
  const { key, userId } = await lookIn();
  const reloaded = createAppStore();
  // The new store starts signed out and the device holds the learner's key, so the administrator's
  // session has to come from the copy in this tab's storage.
  await reloaded.dispatch(acquireSession());
  expect(selectSession(reloaded.getState()).userId).toBe(userId);
  expect([readStoredKey(), localStorage.spyMode]).toEqual([key, 'false']);
  // Polls, because the learner's session may end on the service after acquireSession has resolved.
  await vi.waitFor(() => expect(world.sandbox.world.sessions).toMatchObject([{ key }]));
});

test('an administrator who signs out while looking in as another person ends both sessions', async () => {
  await lookIn();
  await world.store.dispatch(logout());
  expect([readStoredKey(), localStorage.spyMode]).toEqual([undefined, 'false']);
  await vi.waitFor(() => expect(world.sandbox.world.sessions).toEqual([]));
});
