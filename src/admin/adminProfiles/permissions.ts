import { isBeta } from '~/data/customReports';
import type { Report } from '../reports/catalogue';
import type { AdminPermission } from './adminProfiles';

export const REPORTS = 'ReportManagement';
export const PEOPLE = 'UserManagement';
/** The permission to appoint administrators, which has no effect without the permission to manage people. */
export const ADMINISTRATORS = 'UserManagementAdminProfile';
/** A permission that the checklist does not show. */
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
 * The permissions of a profile after people have ticked or cleared some. Permissions that the checklist
 * doesn't show stay, and so do the reports chosen for a permission.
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

/** The permissions to store. None are stored if no row of the checklist is ticked. */
export function permissionsToSend(permissions: AdminPermission[]) {
  const ids = idsOf(permissions);
  const meant = permissions.filter(
    ({ permission_id }) => permission_id !== ADMINISTRATORS || ids.includes(PEOPLE),
  );
  return shownPermissions(meant).length
    ? meant.map((permission) => ({ ...permission, key: permission.permission_id }))
    : [];
}
