/*
 * Checks that a response still lands in the store's state while the global `indexedDB` is
 * undefined.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { responseKept } from './services';
import { createAppStore } from './store';

// Restores the stubbed global even if the test fails.
afterEach(() => void vi.unstubAllGlobals());

test('responses reach the store also if the browser has no database to keep them in', () => {
  vi.stubGlobal('indexedDB', undefined);
  const store = createAppStore();
  store.dispatch(responseKept('userRelated', 'request', { result: { name: 'Ana' } }));
  expect(JSON.stringify(store.getState())).toContain('Ana');
});
