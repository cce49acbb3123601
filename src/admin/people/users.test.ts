import { afterEach, beforeEach, expect, test } from 'vitest';
import { selectResults } from '~/core/store/entities';
import { startWorld } from '../../../tests/world';
import { changeUsers, loadUsers, loadUsersBin } from './users';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test('5,000 people can be put into the bin at once', async () => {
  const { store, signIn, sandbox } = world;
  signIn('aurora', 'marina');
  const unknown = Array.from({ length: 5000 }, (_, place) => 900_000 + place);
  await store.dispatch(changeUsers('putInTrash', [...unknown, 111]));
  expect(() => sandbox.signIn('aurora', 'silvia')).toThrow();

  // After a partial failure `changeUsers` resolves, so that the list reloads without the people already
  // deleted.
  const request = 'PUT /api/*/users/putInTrash';
  const change = () => store.dispatch(changeUsers('putInTrash', unknown));
  sandbox.faults.add({ on: request, delay: 1, times: 1 });
  sandbox.faults.add({ on: request, status: 500, times: 1 });
  await change();
  sandbox.faults.add({ on: request, status: 500, times: 1 });
  await expect(change()).rejects.toThrow();
});

test('people can be put into the bin, restored, and deleted for good', async () => {
  const { store, sandbox, signIn } = world;
  signIn('aurora', 'marina');
  const ids = async () => {
    await store.dispatch(loadUsers('aurora', { search: 'silvia' }));
    await store.dispatch(loadUsersBin('aurora'));
    const state = store.getState();
    return [
      selectResults(state, 'users').map(({ userId }) => userId),
      selectResults(state, 'usersBin').map(({ entityId }) => entityId),
    ];
  };
  const [[silvia = 0] = []] = await ids();

  await store.dispatch(changeUsers('putInTrash', [silvia]));
  expect(await ids()).toEqual([[], [silvia]]);
  expect(() => sandbox.signIn('aurora', 'silvia')).toThrow();
  await store.dispatch(changeUsers('restoreUsersFromBin', [silvia]));
  expect(await ids()).toEqual([[silvia], []]);
  await store.dispatch(changeUsers('putInTrash', [silvia]));
  await store.dispatch(changeUsers('deleteUsersPermanently', [silvia]));
  expect(await ids()).toEqual([[], []]);
});
