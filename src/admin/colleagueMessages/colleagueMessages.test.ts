/*
 * Checks the requests for recognitions directly on the store, without a page. The signed-in
 * administrator disapproves one recognition, loads the module again to see the result, and then
 * loads the recognition types.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { selectEntity } from '~/core/store/entities';
import { startWorld } from '../../../tests/world';
import {
  loadAcknowledgementTypeAsync,
  loadRoundAcknowledgementsAsync,
  moderateAcknowledgementAsync,
  selectAcknowledgementTypes,
} from './colleagueMessages';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  // The requests below need a signed-in administrator of the same company that they name.
  world.signIn('aurora', 'marina');
});
afterEach(() => world.close());

test('an administrator takes back a recognition, and its types leave the learner’s messages alone', async () => {
  const { store } = world;
  const [first] = await store.dispatch(loadRoundAcknowledgementsAsync('aurora', 2020401));
  await store.dispatch(moderateAcknowledgementAsync('aurora', first!, 'disapproved'));
  const after = await store.dispatch(loadRoundAcknowledgementsAsync('aurora', 2020401));
  // Only the first recognition has changed, and the order of the list is the same as before the
  // decision.
  expect(after.map(({ status_id }) => status_id)).toEqual(['disapproved', 'approved', 'approved']);

  await store.dispatch(loadAcknowledgementTypeAsync('aurora'));
  expect(selectAcknowledgementTypes(store.getState()).map(({ name }) => name)).toEqual([
    'Automático',
    'Com Moderação',
  ]);
  // What administrators load is kept apart from the `acknowledgement` entity, which must still be
  // empty here.
  expect(selectEntity(store.getState(), 'acknowledgement')).toEqual({});
});
