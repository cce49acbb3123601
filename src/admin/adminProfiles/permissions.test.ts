/*
 * Checks the two steps between the checklist and the stored profile: tickedPermissions merges the
 * ticks with what was stored, and permissionsToSend then drops what has no effect alone.
 */
import { expect, test } from 'vitest';
import { idsOf, permissionsToSend, tickedPermissions } from './permissions';

const permissions = ['ExportView', 'ReportManagement', 'UserManagement', 'UserManagementAdminProfile'].map(
  (permission_id) => ({ permission_id }),
);
const reports = [
  { guidReport: 'new', description: '[BETA] Evolução' },
  { guidReport: 'old', description: 'Progresso' },
];
/**
 * Leaves out ExportView, the first entry, which has no row in the checklist.
 */
const all = idsOf(permissions).slice(1);

test('ticking the permission for reports chooses the custom ones, and keeps an earlier choice', () => {
  const ticked = tickedPermissions([], ['ReportManagement'], { permissions, reports });
  expect(ticked).toEqual([{ permission_id: 'ReportManagement', children: ['new'] }]);
  const chosen = [{ permission_id: 'ReportManagement', children: ['old'] }];
  // toBe asks for the stored object itself, which proves that its reports were not replaced by the
  // default ones.
  expect(tickedPermissions(chosen, all, { permissions, reports })[0]).toBe(chosen[0]);
});

test.each([
  ['what has no row stays when all others are ticked', ['ExportView'], all, idsOf(permissions)],
  ['and goes with the last of them', ['ExportView', 'UserManagement'], [], []],
  ['administrators need people', ['UserManagement'], ['UserManagementAdminProfile'], []],
])('permissions to send: %s', (_, before, ticked, sent) => {
  const stored = before.map((permission_id) => ({ permission_id }));
  // In the second case ExportView survives tickedPermissions, but as no shown permission is left
  // beside it, nothing is sent.
  expect(idsOf(permissionsToSend(tickedPermissions(stored, ticked, { permissions, reports })))).toEqual(sent);
});
