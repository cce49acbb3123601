/*
 * Tests the colour editor through the administration page, from choosing a palette to the colour
 * that the page finally shows. Faults in the sandbox make a save fail in one test and loading fail
 * in the other. The sandbox's records tell whether anything was stored.
 */
import { screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

const ADDRESS = '#/menu?editor=instance/manageColors/edit';
/**
 * Reads the sandbox's list of keys and values afresh on each call and turns it into an object, so
 * colours can be compared by name.
 */
const stored = () =>
  Object.fromEntries(world.sandbox.world.instances[0]!.colors.map(({ key, value }) => [key, value]));
const confirm = (user: ReturnType<typeof openAdministration>) =>
  user.click(screen.getByTestId('Modal__BtnConfirm'));

test('a palette with one changed colour is saved at the second try, and the page uses it', async () => {
  const user = openAdministration(world, 'marina', ADDRESS);
  await user.selectOptions(await screen.findByRole('combobox', { name: /Selecione uma cor/ }), 'gray');
  const strongest = screen.getByRole('textbox', { name: /^Cor 1/ });
  await user.clear(strongest);
  // Two digits are too few, so the confirmation below must bring up the error message and not a
  // save.
  await user.type(strongest, '#12');
  await confirm(user);
  await screen.findByText(/três ou seis dígitos/);
  // Continues the text already in the field. The two digits and these four make `123456`, without
  // the `#`.
  await user.type(strongest, '3456');

  // Makes the next save fail, while the confirmation after it gets through.
  world.sandbox.faults.add({ on: 'PUT /api/*/infos/instanceColors', status: 500 });
  const before = stored();
  await confirm(user);
  await waitFor(() =>
    expect(world.store.getState().ui).toMatchObject({
      notifications: [expect.objectContaining({ type: 'error' })],
      isSubmitting: false,
    }),
  );
  // A failed save must leave the stored colours alone and keep the typed colour in the form, ready
  // for the second try.
  expect(stored()).toEqual(before);
  expect((strongest as HTMLInputElement).value).toBe('123456');
  await confirm(user);
  // The first colour is the typed one; the others come from the gray palette.
  await waitFor(() =>
    expect(stored()).toMatchObject({
      color1: '123456',
      color4: '7D7D82',
      color7: 'fff',
      colordark: '292929',
    }),
  );
  // Reads the custom property on the root element, where the colour carries the `#` that the
  // stored value lacks.
  const colour = () => getComputedStyle(document.documentElement).getPropertyValue('--color-1');
  await waitFor(() => expect(colour()).toBe('#123456'));
});

test('colours that could not be loaded can’t be replaced', async () => {
  // Enough failures for repeated requests to fail too, until the faults are cleared below.
  world.sandbox.faults.add({ on: 'GET /api/*/infos/instanceColors', status: 500, times: 9 });
  const user = openAdministration(world, 'marina', ADDRESS);
  const again = await screen.findByRole('button', { name: 'Tentar de novo' });
  // Without loaded colours there must be nothing to confirm, or a save could replace the stored
  // palette with initial values.
  expect(screen.queryByTestId('Modal__BtnConfirm')).toBeNull();
  world.sandbox.faults.clear();
  await user.click(again);
  expect(await screen.findByDisplayValue(stored().color1!)).toBeTruthy();
});
