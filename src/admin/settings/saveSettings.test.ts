/*
 * Checks what `changedSettings` finds when a form is compared with the store after a save that
 * worked and after one that failed. Both saves switch `enable_blog` in environment 201. `stored()`
 * reads the store anew for each comparison, as a form that stays open has to do.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { loadCompetitionSettings } from '~/core/environment/settings';
import { selectCompetitionSettingsFormValues } from '~/core/settings';
import { startWorld } from '../../../tests/world';
import { saveSettings } from './saveSettings';
import { changedSettings } from './settingChanges';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test('a form that stays open compares with what is stored by now', async () => {
  const { store, sandbox, signIn } = world;
  signIn('aurora', 'marina');
  await store.dispatch(loadCompetitionSettings('aurora', 201, true));
  const stored = () => selectCompetitionSettingsFormValues(store.getState());
  const before = stored();
  const field = 'enable_blog__enabled';
  const change = changedSettings(before, { [field]: !before[field] });

  // With the reload failing, the store can learn the new state only from the save itself.
  sandbox.faults.add({ on: 'GET /api/*/competitions/201/settings', status: 500, times: 9 });
  await store.dispatch(saveSettings(change, 201));
  expect(changedSettings(stored(), { [field]: before[field] })).toHaveLength(1);

  // After a failure it may be either way.
  sandbox.faults.add({ on: 'PUT /api/*/competitions/201/settings/*', status: 500 });
  await expect(
    store.dispatch(saveSettings(changedSettings(stored(), { [field]: before[field] }), 201)),
  ).rejects.toThrow();
  // After a failed save, the stored field equals neither true nor false, so either choice counts
  // as a change and would be sent.
  for (const enabled of [true, false])
    expect(changedSettings(stored(), { [field]: enabled })).toHaveLength(1);
});
