import { expect, test } from 'vitest';
import { clearEntity, defineEntityShape, selectResults, setEntity } from './entities';
import { createAppStore } from './store';

test('a feature that is fetched later can still say what its entity holds before the first load', () => {
  const store = createAppStore();
  const shown = () => selectResults(store.getState(), 'acknowledgement');
  defineEntityShape('acknowledgement', { start: { results: ['start'] } });
  expect(shown()).toEqual(['start']);

  store.dispatch(setEntity('acknowledgement', { results: ['loaded'] }));
  expect(shown()).toEqual(['loaded']);
  store.dispatch(clearEntity('acknowledgement'));
  expect(shown()).toEqual([]);
});
