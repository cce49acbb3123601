/*
 * Checks which values of the system_base_url setting selectLegacyBase accepts as a web address,
 * and that a slash at the end is dropped.
 */
import { expect, test } from 'vitest';
import { setEntity } from '~/core/store/entities';
import { createAppStore } from '~/core/store/store';
import { selectLegacyBase } from './legacyAddress';

test.each([
  ['https://rh.example/', 'https://rh.example'],
  ['https://rh.example/portal', 'https://rh.example/portal'],
  ['javascript:alert(1)//', undefined],
  ['/portal/', undefined],
  ['', undefined],
])('the older back office’s setting %j gives the address %j', (value, base) => {
  // A new store for each case keeps one setting from reaching the next.
  const store = createAppStore();
  const results = [{ settingId: 'system_base_url', enabled: true, value }];
  store.dispatch(setEntity('instanceSystemSettings', { results }));
  expect(selectLegacyBase(store.getState())).toBe(base);
});
