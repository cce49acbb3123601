/*
 * Checks whose events trackAnalyticsEvent sends: those of an ordinary user, but not those of the
 * default account or of a user who has not loaded.
 */
import { expect, it, vi } from 'vitest';
import { type AppConfig, setAppConfig } from '../config';
import { setEntity } from '../store/entities';
import { createAppStore } from '../store/store';
import { trackAnalyticsEvent } from './analytics';

it.each([
  [{ userId: 7, isDefault: false }, 1],
  [{ userId: 1, isDefault: true }, 0],
  [{}, 0],
])('an event of the person %j is sent %i times', (result, times) => {
  // Without a url nothing would be sent, even for user 7.
  setAppConfig({ productAnalytics: { url: '/events', projectToken: '' } } as AppConfig);
  const sendBeacon = vi.fn();
  vi.stubGlobal('navigator', { sendBeacon });
  const store = createAppStore();
  store.dispatch(setEntity('user', { result }));
  store.dispatch(trackAnalyticsEvent('Usuários', 'Acesso espião'));
  expect(sendBeacon).toHaveBeenCalledTimes(times);
  vi.unstubAllGlobals();
});
