/*
 * Builds the administrator profiles of a demo company from lists of permission ids. A shared
 * builder turns each id into a permission entry and fills in group access, and a final spread lets
 * the caller's own fields replace any of those defaults, even `can_be_edited`. The ids of the
 * standard profiles sit in one constant, so other code can refer to a profile without repeating
 * its number.
 */
import { isCustomReport } from '../../src/data/customReports';
import type { PermissionId } from '../../src/data/permissionEditorCommands';
import { REPORTS } from '../reports/reports';
import { ALL_PERMISSIONS } from '../world/permissions';
import type { AdminProfile } from '../world/rights';

/**
 * Worked out once at module load, so reports added to `REPORTS` later aren't included. Each
 * profile with `ReportManagement` gets this same array as its `children`, so changing it in place
 * in one profile would change the others.
 */
const CUSTOM_REPORTS = REPORTS.filter(isCustomReport).map(({ guid_report }) => guid_report);

/** Ids of the administrator profiles that every demo company has. */
export const ADMIN_PROFILES = { everything: 1, people: 2, appearance: 3, attempts: 4, content: 5 };

/** A set of permissions that applies to all groups and includes all custom reports. */
export const adminProfile = (
  profile_id: number,
  name: string,
  permissions: PermissionId[],
  own: Partial<AdminProfile> = {},
): AdminProfile => ({
  profile_id,
  name,
  can_be_edited: profile_id !== ADMIN_PROFILES.everything,
  permissions: permissions.map((permission_id) => ({
    permission_id,
    children: permission_id === 'ReportManagement' ? CUSTOM_REPORTS : null,
  })),
  profile_group_access_type_id: 'any_group',
  groups: [],
  allow_viewing_entities_without_group: true,
  ...own,
});

/**
 * Each call builds new profile objects, so companies don't share them. Profile 1 can't be edited;
 * 2 to 5 can, because only the `everything` id turns `can_be_edited` off.
 */
export const adminProfiles = (): AdminProfile[] => [
  adminProfile(ADMIN_PROFILES.everything, 'Administração', ALL_PERMISSIONS),
  adminProfile(ADMIN_PROFILES.people, 'Gestão de pessoas', ['UserManagement', 'GroupManagement']),
  adminProfile(ADMIN_PROFILES.appearance, 'Aparência', ['LogoManagement']),
  adminProfile(ADMIN_PROFILES.attempts, 'Acompanhamento de tentativas', ['AttemptManagement']),
  adminProfile(ADMIN_PROFILES.content, 'Ambientes e trilhas', ['GameManagement']),
];
