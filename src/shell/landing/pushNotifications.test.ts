/*
 * Runs three sign-ins against a fake native shell and compares the addresses that are fetched
 * after each. The runs share one store and the module's state, so their order matters: refused,
 * granted, then granted for another person.
 */
import { expect, test, vi } from 'vitest';
import { type AppConfig, setAppConfig } from '~/core/config';
import type { NativeShell } from '~/core/device/nativeShell';
import type { PushEvents } from '~/core/device/pushService';
import { loggedIn, type Session } from '~/core/store/auth';
import { createAppStore } from '~/core/store/store';
import { initPushNotification } from './pushNotifications';

test('a device is registered for the signed-in person, and only with their consent', async () => {
  setAppConfig({ application: { BASE_APP_URL: 'https://app.example' } } as AppConfig);
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const upload = vi.spyOn(globalThis, 'fetch').mockResolvedValue(new Response());
  const listeners: ((data: PushEvents['registration']) => void)[] = [];
  const push = {
    checkPermission: async () => 'prompt',
    requestPermission: vi.fn(async () => 'granted').mockResolvedValueOnce('denied'),
    addListener: (event: string, listener: () => void) =>
      event === 'registration' && listeners.push(listener),
    // Tells each collected listener the token, as a device would. A listener added twice would
    // therefore show up as a second upload.
    register: async () => {
      for (const tell of listeners) tell({ token: 'T1' });
    },
  };
  window.orvaneShell = { push } as unknown as NativeShell;

  const { dispatch } = createAppStore();
  const enter = async (userId: number) => {
    dispatch(loggedIn({ key: 'k', session: { customerId: 'aurora', userId } as Session }));
    await dispatch(initPushNotification());
    // `splice(0)` also empties the record of calls, so each sign-in returns its own uploads alone.
    return upload.mock.calls.splice(0).map(([address]) => String(address));
  };
  const reported = (userId: number) =>
    `https://app.example/pushNotification/SetUserMobileSettings.aspx?userId=${userId}&customerId=aurora&mobileSo=ios&registrationId=T1`;

  // The first request for permission is answered with "denied", the later ones with "granted".
  expect(await enter(1)).toEqual([]);
  expect(await enter(1)).toEqual([reported(1)]);
  expect(await enter(2)).toEqual([reported(2)]);
  window.orvaneShell = undefined;
});
