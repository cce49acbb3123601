/*
 * Renders one switch of environment 201 against the sandbox service and presses it three times:
 * with a save that is refused, with one that works, and with one whose response is lost. After
 * each press it compares the `onChange` calls, the switch and the record in the sandbox. Each
 * press starts from the state that the one before it left, so the order of the steps matters.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openScreens } from '../../../tests/openScreens';
import { startWorld } from '../../../tests/world';
import { SettingToggle } from './SettingToggle';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

test('a switch goes back if its setting can’t be saved', async () => {
  const onChange = vi.fn();
  const element = (
    <SettingToggle settingName="show_side_menu" competitionId={201} label="Menu" onChange={onChange} />
  );
  const { user } = await openScreens({
    world,
    login: 'marina',
    routes: [{ path: '*', element }],
    addresses: ['/'],
  });
  const { settings } = world.sandbox.world.instances[0]!.environments[0]!;
  const isStored = () => settings.find(({ setting_id }) => setting_id === 'show_side_menu')?.enabled ?? false;
  const toggle = await screen.findByRole('switch', { name: 'Menu' });
  const before = isStored();
  expect(toggle).toHaveProperty('checked', before);

  world.sandbox.faults.add({ on: 'PUT /api/*/competitions/201/settings/*', status: 500 });
  await user.click(toggle);
  // The new state is shown before the save ends and the old one after it has failed, so a single
  // press gives two calls.
  await waitFor(() => expect(onChange.mock.calls).toEqual([[!before], [before]]));
  expect(toggle).toHaveProperty('checked', before);

  await user.click(toggle);
  await waitFor(() => expect(isStored()).toBe(!before));
  expect(toggle).toHaveProperty('checked', !before);

  // The service saves the setting, but its response is lost.
  await waitFor(() => expect(toggle).toHaveProperty('disabled', false));
  world.sandbox.faults.add({ on: 'PUT /api/*/competitions/201/settings/*', lose: true });
  await user.click(toggle);
  // The second press left the setting at `!before`, so this one asks for `before`. The save did
  // arrive, and loading the state again finds `before` too, which is why both calls carry the same
  // value.
  await waitFor(() => expect(onChange.mock.calls.slice(-2)).toEqual([[before], [before]]));
  expect(isStored()).toBe(before);
  expect(toggle).toHaveProperty('checked', before);
});
