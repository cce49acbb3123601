/*
 * Checks that a start value defined after the store was created shows until the first load.
 */
import { expect, test } from 'vitest';
import { clearEntity, defineEntityShape, selectResults, setEntity } from './entities';
import { createAppStore } from './store';

test('a feature that is downloaded later can still define its entity’s value before the first load', () => {
  const store = createAppStore();
  const shown = () => selectResults(store.getState(), 'acknowledgement');
  defineEntityShape('acknowledgement', { start: { results: ['start'] } });
  expect(shown()).toEqual(['start']);

  store.dispatch(setEntity('acknowledgement', { results: ['loaded'] }));
  expect(shown()).toEqual(['loaded']);
  store.dispatch(clearEntity('acknowledgement'));
  // Clearing stores an empty body instead of removing the entry, so the start value does not
  // return.
  expect(shown()).toEqual([]);
});
