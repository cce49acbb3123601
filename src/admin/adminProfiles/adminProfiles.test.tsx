/*
 * Drives the editor for administrator profiles through the page, against a sandbox world that is
 * started anew for each test. The steps go through the visible controls, and the results are then
 * read from the sandbox's own data, so a test covers what was stored and not only what was drawn.
 * Faults added to the sandbox make chosen requests fail or lose their response.
 */
import { screen, waitFor, within } from '@testing-library/react';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { isBeta } from '~/data/customReports';
import { openAdministration } from '../../../tests/openAdministration';
import { startWorld } from '../../../tests/world';

/**
 * Replaced before each test, so a profile that one test adds or deletes is not seen by the next.
 */
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => world.close());

/**
 * The helpers are functions because world is assigned only in beforeEach, and because each call
 * must see the data as it is at that moment.
 */
const aurora = () => world.sandbox.world.instances[0]!;
/**
 * Gives undefined once the profile is gone, which the deletion test relies on.
 */
const profile = (id: number) => aurora().admin_profiles.find(({ profile_id }) => profile_id === id);
const confirmButton = (within_: HTMLElement) => within(within_).getByTestId('Modal__BtnConfirm');
const reportId = (id: number) => aurora().reports.find((report) => report.id === id)!.guid_report;

test('a new profile has the reports and groups that were chosen in its dialogs', async () => {
  const user = openAdministration(world, 'marina', '#/menu?editor=adminProfile/add');
  await user.type(await screen.findByRole('textbox', { name: /^Nome/ }), 'Gerentes de loja');
  await user.click(screen.getByRole('checkbox', { name: 'Gerenciar relatórios' }));
  // Used twice, because the dialog must be opened afresh after it was cancelled.
  const openReports = async () => {
    await user.click(screen.getByRole('button', { name: /^Selecione/ }));
    return screen.findByRole('dialog', { name: 'Gerenciar relatórios' });
  };

  // A report that was ticked before the dialog was cancelled is not granted.
  let reports = await openReports();
  await user.click(within(reports).getByRole('checkbox', { name: 'Certificados a vencer' }));
  await user.click(within(reports).getByTestId('Modal__BtnCancel'));
  // Cancelling with changes asks for confirmation first; the second button of that question
  // discards them.
  await user.click(within(await screen.findByRole('alertdialog')).getAllByRole('button')[1]!);
  // Wait until the dialog has gone: openReports looks for a dialog with the same name and could
  // otherwise find the one being closed.
  await waitFor(() => expect(screen.queryByRole('dialog', { name: 'Gerenciar relatórios' })).toBeNull());

  reports = await openReports();
  const ticked = within(reports).getAllByRole('checkbox', { checked: true });
  const newOnes = aurora()
    .reports.filter(isBeta)
    .map(({ guid_report }) => guid_report);
  // Ticking the permission for reports has already chosen the beta ones through tickedPermissions.
  // Only the ticked ids are sorted here, so the sandbox must list its beta reports in ascending
  // order of guid.
  expect(ticked.map(({ id }) => id).sort()).toEqual(newOnes);
  // This report is ticked by default, so the click clears it. That is why the profile expected at
  // the end lacks the guid of report 8.
  await user.click(within(reports).getByRole('checkbox', { name: 'Evolução mensal' }));
  await user.click(confirmButton(reports));
  await user.click(screen.getByRole('checkbox', { name: /Gerenciar conquistas/ }));

  await user.click(screen.getByRole('radio', { name: 'Grupos específicos' }));
  await user.click(screen.getByRole('button', { name: 'Nenhum grupo selecionado' }));
  const groups = await screen.findByRole('dialog', { name: 'Grupos' });
  await user.click(within(groups).getByRole('checkbox', { name: 'Café Aurora' }));
  await user.click(confirmButton(groups));
  // One tick yields three groups, 10, 11 and 12, because the choice takes in more than the group
  // that was clicked.
  await screen.findByRole('button', { name: /^3 grupo/ });
  // This query covers the whole screen and throws if it finds two confirm buttons, so the dialog
  // for groups must be closed by now.
  await user.click(screen.getByTestId('Modal__BtnConfirm'));

  await waitFor(() => expect(window.location.hash).toContain('adminProfile/all'));
  // The permission for achievements was ticked last but is expected first, as tickedPermissions
  // follows the order of the offered rows and not that of the clicks. Further fields, such as the
  // key that permissionsToSend adds, don't matter to toMatchObject, but the arrays must have the
  // same length.
  expect(aurora().admin_profiles.at(-1)).toMatchObject({
    name: 'Gerentes de loja',
    profile_group_access_type_id: 'specific_groups',
    groups: [{ group_id: 10 }, { group_id: 11 }, { group_id: 12 }],
    permissions: [
      { permission_id: 'AchievementManagement' },
      { permission_id: 'ReportManagement', children: newOnes.filter((id) => id !== reportId(8)) },
    ],
  });
});

test('a profile can be deleted only once the names of the people who lose it are shown', async () => {
  // The fault must be in place before the page opens, so that the first request for the people
  // fails.
  world.sandbox.faults.add({ on: 'GET /api/*/users', status: 500 });
  const user = openAdministration(world, 'marina', '#/menu?editor=adminProfile/all');
  await user.click(
    await screen.findByRole('button', { name: /Excluir permanentemente .*Pessoas das cafeterias/ }),
  );
  const question = await screen.findByRole('dialog', { name: 'Pessoas das cafeterias' });
  const again = await within(question).findByRole('button', { name: 'Tentar de novo' });
  // The names are still missing at this point, so confirming must leave profile 6 in place.
  await user.click(confirmButton(question));
  expect(profile(6)).toBeTruthy();

  // The test counts on the fault being used up by the first request, so that this second one
  // succeeds.
  await user.click(again);
  await user.click(await within(question).findByRole('button', { name: '1 usuário' }));
  await within(question).findByText('Lia Monteiro');
  // The service deletes the profile, but its response is lost.
  world.sandbox.faults.add({ on: 'DELETE /api/*/profiles/6', lose: true });
  await user.click(confirmButton(question));
  await waitFor(() => expect(screen.queryByText('Pessoas das cafeterias')).toBeNull());
  expect(profile(6)).toBeUndefined();
  // Compares the whole list: neither the failed load nor the lost response may leave a
  // notification of its own beside the one for success.
  expect(world.store.getState().ui.notifications.map(({ type }) => type)).toEqual(['success']);
});

test('what the platform needs cannot be changed', async () => {
  openAdministration(world, 'marina', '#/menu?editor=adminProfile/edit&profileAdminId=1');
  await screen.findByText(/não pode ser alterado/);
});
