/*
 * Checks, directly against the store, that saving unchanged values writes nothing, while the first
 * real change also writes a switch that was on without being stored.
 */
import { expect, test } from 'vitest';
import { loadCompetitionSettings } from '~/core/environment/settings';
import { findSetting } from '../../../sandbox/world/settings';
import { findEnvironment } from '../../../sandbox/world/standings';
import { startWorld } from '../../../tests/world';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import { readNewerEnvironment, saveSettingsOf } from './record';

test('a switch that only counts as on is stored with the first setting that is changed', async () => {
  const { sandbox, store, signIn, close } = await startWorld();
  signIn('aurora', 'marina');
  const environment = findEnvironment(sandbox.world.instances[0]!, '201');
  // Must happen before the settings are loaded, so that the state lacks this one too.
  environment.settings = environment.settings.filter(({ setting_id }) => setting_id !== 'enable_coins');
  await store.dispatch(loadCompetitionSettings('aurora', 201, true));
  const state = store.getState();
  const values = { ...readNewerEnvironment(environment.record, state), competition_id: 201 };
  // Looks the setting up anew at each call, because the saves change the list.
  const coins = () => findSetting(environment.settings, 'enable_coins');

  // Both saves use the same earlier state, so only the values differ.
  await store.dispatch(saveSettingsOf(values, { state } as SaveContext));
  expect(coins()).toBeUndefined();
  await store.dispatch(saveSettingsOf({ ...values, enable_blog__enabled: false }, { state } as SaveContext));
  expect(coins()).toMatchObject({ enabled: true });
  close();
});
