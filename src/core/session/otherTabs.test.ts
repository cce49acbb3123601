/*
 * Runs a signed-in application beside a second channel that plays another tab. Messages on that
 * channel must change the key, restore the stored session or sign the person out, and the test
 * polls the store because delivery is asynchronous.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { startWorld } from '../../../tests/world';
import { type KeyedSession, selectAuth } from '../store/auth';
import { followOtherTabs } from './otherTabs';
import { forgetStoredSession, writeStoredSession } from './storedSession';

let world: Awaited<ReturnType<typeof startWorld>>;
const otherTab = new BroadcastChannel('orvane-session');
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'marina');
  followOtherTabs(world.store);
});
afterEach(() => {
  forgetStoredSession();
  return world.close();
});

const auth = () => selectAuth(world.store.getState());

test('a tab takes over another tab’s sign-in from its message, and a sign-out from the device', async () => {
  const own = auth() as KeyedSession;
  // With the device emptied, the key 'newer' can only come from the message itself. The person
  // stays 102, so the session is replaced and not ended.
  forgetStoredSession();
  otherTab.postMessage({ ...own, key: 'newer' });
  await vi.waitFor(() => expect(auth()).toMatchObject({ key: 'newer', session: { userId: 102 } }));

  writeStoredSession(own);
  // Tabs of earlier releases send null. The session is then read from the device.
  otherTab.postMessage(null);
  await vi.waitFor(() => expect(auth()).toMatchObject(own));
  otherTab.postMessage('signed out');
  await vi.waitFor(() => expect(auth().session).toBeNull());
});
