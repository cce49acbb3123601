/*
 * Checks seven kinds of deletion from the administration against a server whose responses to
 * DELETE requests get lost. Before each case a fresh world starts with an administrator signed in;
 * the test then adds the fault, dispatches the case's deletion to the store and looks at the
 * notifications left there. A deletion passes if it leaves no notification of a type other than
 * success.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { Instance } from '../../sandbox/world/instance';
import { findRound } from '../../sandbox/world/rounds';
import { findEnvironment } from '../../sandbox/world/standings';
import { startWorld } from '../../tests/world';
import { deleteFields } from './additionalFields/additionalFields';
import { deleteBlogCategory } from './blog/blogCategories';
import { removeTopic, type Topic } from './board/topics';
import { removeCategory } from './materials/categories';
import { deleteRoundActivitiesAsync } from './rounds/activities/roundActivityLinks';
import { deleteStoreTab } from './store/storeTabSaves';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'marina');
});
afterEach(() => world.close());

/**
 * The row for the activity looks `roundId` up in the first instance, so these ids have to exist
 * there.
 */
const MODULE = { customerId: 'aurora', competitionId: 201, roundId: 2010101 };

// The second entry of a row is a function, since the world does not exist yet when this table is
// built. The test calls it with the running instance, from which most rows take the id of a record
// that is really there.
test.each([
  ['field', () => deleteFields([{ attribute_id: 103, attribute_type: 'attribute' }])],
  ['category of fields', () => deleteFields([{ attribute_id: 1, attribute_type: 'attributeGroup' }])],
  [
    'activity in a module',
    (company: Instance) => {
      const [placed] = findRound(company, String(MODULE.roundId)).round.activities;
      return deleteRoundActivitiesAsync({ ...MODULE, activityId: placed!.activity_id }, true);
    },
  ],
  ['category of the blog', ({ blog }: Instance) => deleteBlogCategory(blog.categories[0]!.id)],
  ['type of question', ({ board }: Instance) => removeTopic('type', board.types[0] as Topic)],
  ['category of materials', ({ categories }: Instance) => removeCategory(categories[0]!.category_id)],
  [
    'tab of the store',
    (company: Instance) => {
      const { store } = findEnvironment(company, '201');
      // Only empty tabs can be deleted.
      store.items = [];
      return deleteStoreTab('201', store.tabs.at(-1)!);
    },
  ],
])('a deleted %s counts as deleted although the response was lost', async (_, deletion) => {
  const { store, sandbox } = world;
  // The fault has to be in place before the dispatch, or the response would arrive as usual.
  sandbox.faults.add({ on: 'DELETE *', lose: true });
  await store.dispatch(deletion(sandbox.world.instances[0]!));
  // Comparing the remaining notifications with an empty list shows their contents when the test
  // fails.
  expect(store.getState().ui.notifications.filter(({ type }) => type !== 'success')).toEqual([]);
});
