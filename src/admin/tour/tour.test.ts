/*
 * Checks the tour's selectors and saved progress against a sandbox service and a real store. Each
 * test gets a new world with a signed-in administrator, loads the progress through `visitAgain`,
 * changes it with the record thunks, then reads the result from the selectors or the sandbox's
 * accounts. Saves run in a queue that the thunks don't wait for, so tests that look at stored data
 * poll for it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { logout } from '~/core/session/logout';
import { clearEntity, setEntity } from '~/core/store/entities';
import { selectIsFetching } from '~/core/store/services';
import { startWorld } from '../../../tests/world';
import { endStage, loadTourRecords, rememberStep, reopenStage } from './tourRecords';
import { hasSeenTour, isUnexplained, resumeTour, selectCurrentStage, selectNextStage } from './tourState';

// With only these two screens, the stages on offer are 1, 2, 3, 6 and 7, which is why the tests
// below finish exactly those to complete the tour.
vi.mock('../screens', () => ({ views: {}, screens: { 'group/all': {}, 'activity/add': {} } }));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
  world.signIn('aurora', 'helena');
  const permissions = ['GroupManagement', 'ActivityManagement'];
  const { dispatch } = world.store;
  dispatch(setEntity('user', { result: { profileAdmId: 1, login: 'admin' } }));
  // The closing stage 999 is held back while the list of rights is empty, so the last test depends
  // on this entry.
  dispatch(setEntity('userPermissions', { results: permissions.map((permissionId) => ({ permissionId })) }));
});
afterEach(() => world.close());

const at = (place: Parameters<typeof selectCurrentStage>[1]) =>
  selectCurrentStage(world.store.getState(), place)?.stage;

/** Loads the progress again, as at the next visit. */
async function visitAgain() {
  const { store } = world;
  // Without clearing, `loadTourRecords` would find the records known and return without a request.
  store.dispatch(clearEntity('onboarding'));
  store.dispatch(loadTourRecords());
  await vi.waitFor(() => expect(selectIsFetching(store.getState(), 'onboarding')).toBe(false));
}

test('no stage of the tour starts before the seen ones have loaded', async () => {
  // The fault applies once: the first load fails and leaves the progress unknown, the second
  // succeeds and offers stage 2, the first one placed on the environment page.
  world.sandbox.faults.add({ on: 'GET /api/*/onboarding/*', status: 500, times: 1 });
  await visitAgain();
  expect(at('environment')).toBeUndefined();
  await visitAgain();
  expect(at('environment')).toBe(2);
});

test('a stage of the tour that was finished or closed doesn’t start again', async () => {
  const { dispatch, getState } = world.store;
  await visitAgain();
  // The third of three steps is saved as no longer visible although the store still shows the
  // stage, so these two count as over after the reload even without `endStage`.
  for (const stage of [1, 2]) {
    for (const seen of [1, 2, 3]) dispatch(rememberStep(stage, seen, 3));
  }
  // One step of two leaves stage 3 incomplete, so ending it makes it closed but not seen, the
  // state that `resumeTour` looks for.
  dispatch(rememberStep(3, 1, 2));
  dispatch(endStage(3));
  const { accounts } = world.sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
  const { onboarding } = accounts.find(({ user_id }) => user_id === 116)!;
  // Stage 3 is saved last, first as visible and then as closed. Once its record turns false, the
  // earlier saves in the queue are finished too and the reload can't miss them.
  await vi.waitFor(() => expect(onboarding[2]?.visible).toBe(false));
  await visitAgain();
  expect(at('environment')).toBeUndefined();

  // Starting the tour by hand shows the stage again that was closed before its end.
  expect(selectNextStage(getState())?.stage).toBe(3);
  dispatch(resumeTour());
  expect(at('environment')).toBe(3);
});

test('looking at a stage of the tour again doesn’t reset the others', async () => {
  const { dispatch, getState } = world.store;
  // Until the administrator's progress in the tour is loaded, reopening a stage must not overwrite it.
  dispatch(reopenStage(2));
  await visitAgain();
  expect(
    world.sandbox.world.instances[0]!.accounts.find(({ user_id }) => user_id === 116)!.onboarding,
  ).toEqual([]);

  for (const stage of [1, 2, 3, 6, 7]) {
    dispatch(rememberStep(stage, 4, 4));
    dispatch(endStage(stage));
  }
  dispatch(reopenStage(2));
  expect(at('environment')).toBe(2);
  // Step 1 of 4 would look like lost progress, but a completed stage keeps its count at 4, so the
  // tour still counts as seen.
  dispatch(rememberStep(2, 1, 4));
  expect(hasSeenTour(getState())).toBe(true);
  dispatch(endStage(2));
  expect(selectNextStage(getState())).toBeUndefined();
});

test('progress in the tour that is unsaved at a sign-out isn’t stored for the next person', async () => {
  const { store, sandbox } = world;
  await visitAgain();
  // The delay keeps the first save under way, so that the second is still waiting in the queue at
  // the sign-out.
  sandbox.faults.add({ on: 'PUT /api/*/onboarding/onboardingSave', delay: 200, times: 1 });
  for (const seen of [1, 2]) store.dispatch(rememberStep(2, seen, 4));
  await store.dispatch(logout());
  world.signIn('aurora', 'rita');
  const { accounts } = sandbox.world.instances.find(({ customer_id }) => customer_id === 'aurora')!;
  const ofRita = accounts.find(({ user_id }) => user_id === 115)!.onboarding;
  store.dispatch(rememberStep(3, 1, 4));
  await vi.waitFor(() => expect(ofRita.find(({ description }) => description === 3)?.total_step).toBe(4));
  // Both earlier saves carry a total of 4, so a 1 shows that neither reached this account. Stage 3
  // was queued after them, so its arrival means they have been dealt with.
  expect(ofRita.find(({ description }) => description === 2)?.total_step).toBe(1);
});

test('the tour marks the ways to a screen until it was explained, and ends after all screens', async () => {
  const { dispatch, getState } = world.store;
  await visitAgain();
  const marked = () =>
    (['group/all', 'activity/all', 'skill/all'] as const).filter((command) =>
      isUnexplained(getState(), command),
    );
  // No stage takes place on `activity/all`; it is marked because stage 6 names it in `by`. No
  // stage refers to `skill/all`.
  expect(marked()).toEqual(['group/all', 'activity/all']);
  for (const stage of [1, 2, 3, 6]) {
    dispatch(rememberStep(stage, 1, 1));
    dispatch(endStage(stage));
  }
  expect(marked()).toEqual(['group/all']);
  // Stage 7 is still open, so the closing stage isn't due yet. After it ends, 999 appears even on
  // a screen without a stage of its own.
  expect(at('skill/all')).toBeUndefined();
  dispatch(rememberStep(7, 1, 1));
  dispatch(endStage(7));
  expect(at('skill/all')).toBe(999);
});
