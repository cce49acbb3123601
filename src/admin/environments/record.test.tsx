/*
 * Drives the environment editor as an administrator would, and compares the stored settings after
 * each save. The tests cover settings that are missing at first, switches that take others along,
 * and the question that has to be confirmed before a change that affects who sees the ranking.
 */
import { screen, waitFor, within } from '@testing-library/react';
import type { UserEvent } from '@testing-library/user-event';
import { mapValues } from 'es-toolkit';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { changeSetting } from '../../../sandbox/world/settings';
import { findEnvironment } from '../../../sandbox/world/standings';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

let world: Awaited<ReturnType<typeof startWorld>>;
// Each test changes settings in its world, so each starts another one.
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * Checks the wording before confirming, so an unexpected question fails the test.
 */
async function agree(user: UserEvent, question: RegExp) {
  const dialog = await screen.findByRole('alertdialog');
  expect(dialog.textContent).toMatch(question);
  await user.click(within(dialog).getByRole('button', { name: 'Confirmar' }));
}

/** Environments from the classic editor lack these settings. */
const LACKING = ['enable_gamification_itens', 'enable_coins', 'enable_ranking'];

test('an environment gets a ranking only when somebody switches it on', async () => {
  const company = world.sandbox.world.instances[0]!;
  changeSetting(company.settings, 'enable_new_environment_screen', { enabled: true });
  const environment = findEnvironment(company, '201');
  // This replaces the array, so `isOn` reads it through `environment` at each call.
  environment.settings = environment.settings.filter(({ setting_id }) => !LACKING.includes(setting_id));
  const isOn = () =>
    Object.fromEntries(environment.settings.map(({ setting_id, enabled }) => [setting_id, enabled]));
  const before = isOn();

  const user = openAdministration(world, 'marina', '#/menu?editor=competitionV2/edit&competitionId=201');
  // The editor takes long to open, because the files of all its fields must load.
  await user.click(await screen.findByRole('tab', { name: 'Recursos' }));
  const toggle = (name: string) => screen.findByRole<HTMLInputElement>('switch', { name });
  // Without `question`, no dialog is answered, so a save that asks would time out. Waiting for
  // `isSubmitting` keeps the next press from landing in a running save.
  const save = async (stored: object, question?: RegExp) => {
    await user.click(screen.getByTestId('Modal__BtnConfirm'));
    if (question) await agree(user, question);
    await waitFor(() => {
      expect(isOn()).toMatchObject(stored);
      expect(world.store.getState().ui.isSubmitting).toBe(false);
    });
  };
  // The store switch shows as on although the setting was removed above; the ranking switch shows
  // as off.
  expect((await toggle('Habilitar loja de itens')).checked).toBe(true);
  expect((await toggle('Habilitar ranking')).checked).toBe(false);
  await user.click(await toggle('Habilitar canal direto'));
  await save({ enable_direct_channel: false });
  // An exact comparison: the shown default must not be stored along with an unrelated change.
  expect(isOn()).toEqual({ ...before, enable_direct_channel: false });

  await user.click(await toggle('Habilitar ranking'));
  await save({ enable_gamification_itens: true, enable_ranking: true }, /poderão ver o ranking/);
  // Switching on the ranking stores `enable_gamification_itens` as well, but must not add coins.
  expect(isOn()).not.toHaveProperty('enable_coins');
});

test('rankings that only managers see stay theirs when their switch is pressed twice, and other changes ask', async () => {
  const company = world.sandbox.world.instances[0]!;
  changeSetting(company.settings, 'enable_new_environment_screen', { enabled: true });
  // The array is taken once and read again after each save, so this relies on saves changing it in
  // place.
  const { settings } = findEnvironment(company, '201');
  const VIEWERS = {
    enable_user_ranking: false,
    enable_group_ranking: false,
    enable_user_ranking_only_to_manager: true,
    enable_ranking_only_to_manager: false,
  };
  const start = {
    ...VIEWERS,
    enable_gamification_itens: true,
    enable_ranking: true,
    enable_direct_channel: true,
  };
  for (const [id, enabled] of Object.entries(start)) changeSetting(settings, id, { enabled });
  // Keeps only the settings named in `start`, so that `toEqual` can ignore the others.
  const stored = () =>
    Object.fromEntries(
      settings.flatMap(({ setting_id, enabled }) => (setting_id in start ? [[setting_id, enabled]] : [])),
    );

  const user = openAdministration(world, 'marina', '#/menu?editor=competitionV2/edit&competitionId=201');
  await user.click(await screen.findByRole('tab', { name: 'Recursos' }));
  const press = async (name: string) => user.click(await screen.findByRole('switch', { name }));
  const save = async (expected: object, question?: RegExp) => {
    await user.click(screen.getByTestId('Modal__BtnConfirm'));
    if (question) await agree(user, question);
    await waitFor(() => {
      expect(stored()).toEqual(expected);
      expect(world.store.getState().ui.isSubmitting).toBe(false);
    });
  };
  // Two presses return to the stored value. Only the direct channel may change, no question may
  // come, and the individual ranking must stay with managers.
  await press('Habilitar ranking');
  await press('Habilitar ranking');
  await press('Habilitar canal direto');
  await save({ ...start, enable_direct_channel: false });

  // Expects all seven settings to be off, those for managers included.
  const off = mapValues(start, () => false as boolean);
  await press('Habilitar gamificação');
  // The `s` flag lets the dots match line breaks in the dialog's text.
  await save(
    off,
    /também fica desligado o seguinte:.*Habilitar moedas.*O ranking deixa de aparecer.*Deseja salvar\?/s,
  );

  await press('Habilitar gamificação');
  await press('Habilitar ranking');
  // The earlier restriction to managers does not come back: both rankings open to everybody, which
  // is why the question differs.
  await save(
    {
      ...off,
      enable_gamification_itens: true,
      enable_ranking: true,
      enable_user_ranking: true,
      enable_group_ranking: true,
    },
    /Todas as pessoas do ambiente poderão ver o ranking/,
  );
});
