import { isBeta } from '~/data/customReports';
import type { Report } from '../reports/catalogue';
import type { AdminPermission } from './adminProfiles';

export const REPORTS = 'ReportManagement';
export const PEOPLE = 'UserManagement';
/** Says something only together with the permission for people. */
export const ADMINISTRATORS = 'UserManagementAdminProfile';
/** Comes with no row of its own. */
const HIDDEN = 'ExportView';

export const idsOf = (permissions: AdminPermission[]) =>
  permissions.map(({ permission_id }) => permission_id);

export const shownPermissions = (permissions: AdminPermission[]) =>
  permissions.filter(({ permission_id }) => permission_id !== HIDDEN);

const startOf = (permission: AdminPermission, reports: Report[]): AdminPermission =>
  permission.permission_id === REPORTS
    ? { ...permission, children: reports.filter(isBeta).map(({ guidReport }) => guidReport) }
    : permission;

/**
 * A profile's permissions after these were ticked, each as it was stored. That for reports begins with the new custom
 * ones. What no row can give back, none takes away.
 */
export function tickedPermissions(
  before: AdminPermission[],
  ticked: string[],
  offer: { permissions: AdminPermission[]; reports: Report[] },
): AdminPermission[] {
  const stored = new Map(before.map((permission) => [permission.permission_id, permission]));
  const rows = shownPermissions(offer.permissions);
  const withRow = new Set(idsOf(rows));
  return [
    ...before.filter(({ permission_id }) => !withRow.has(permission_id)),
    ...rows
      .filter(({ permission_id }) => ticked.includes(permission_id))
      .map((permission) => stored.get(permission.permission_id) ?? startOf(permission, offer.reports)),
  ];
}

/** What is stored of them: nothing for a profile without a single tick. */
export function permissionsToSend(permissions: AdminPermission[]) {
  const ids = idsOf(permissions);
  const meant = permissions.filter(
    ({ permission_id }) => permission_id !== ADMINISTRATORS || ids.includes(PEOPLE),
  );
  return shownPermissions(meant).length
    ? meant.map((permission) => ({ ...permission, key: permission.permission_id }))
    : [];
}
