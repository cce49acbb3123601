import type { AdminProfile as StoredProfile } from '../../src/admin/adminProfiles/adminProfiles';
import type { EditorCommand } from '../../src/data/editorCommands';
import { type PermissionId, permissionEditorCommands } from '../../src/data/permissionEditorCommands';
import { isMeantFor, mayOpen } from '../../src/data/screenRights';
import type { Instance } from './instance';
import type { Person } from './people';
import { enabledValue } from './settings';

/** A named set of permissions. An administrator holds any number of them. */
export interface AdminProfile extends StoredProfile {
  permissions: { permission_id: PermissionId; children?: string[] | null }[];
}

export const ALL_PERMISSIONS = Object.keys(permissionEditorCommands) as PermissionId[];

/** The profiles that an administrator holds; learners hold none. */
export function profilesOf(
  { accounts, admin_profiles }: Instance,
  { user_id, profile_adm_id }: Person,
): AdminProfile[] {
  if (profile_adm_id !== 1) return [];
  const held = accounts.find((account) => account.user_id === user_id)?.admin_profile_ids ?? [];
  return admin_profiles.filter(({ profile_id }) => held.includes(profile_id));
}

const idsIn = (profiles: AdminProfile[]) =>
  profiles.flatMap(({ permissions }) => permissions.map(({ permission_id }) => permission_id));

/** What an administrator may do, by all their profiles. */
export const permissionsOf = (instance: Instance, person: Person): PermissionId[] => [
  ...new Set(idsIn(profilesOf(instance, person))),
];

/** Whether somebody decides who else is an administrator, and what they may do. */
export const mayManageAdmins = (instance: Instance, person: Person) =>
  permissionsOf(instance, person).includes('UserManagementAdminProfile');

/** A screen that somebody may open, or a permission where parts of a screen ask for that. */
export type Right = EditorCommand | PermissionId;

const isPermission = (right: Right): right is PermissionId => Object.hasOwn(permissionEditorCommands, right);

const allow = (permissions: PermissionId[], right: Right) =>
  isPermission(right) ? permissions.includes(right) : mayOpen(permissions, right);

function isMeant({ settings }: Instance, person: Person, right: Right) {
  if (isPermission(right)) return true;
  const { is_default: isDefault, profile_adm_id: profileAdmId, status, email } = person;
  const approvers = enabledValue(settings, 'enable_two_factor_authentication_admins');
  return isMeantFor(right, { isDefault, profileAdmId, status, email }, approvers);
}

export const hasRight = (instance: Instance, person: Person, right: Right): boolean =>
  allow(permissionsOf(instance, person), right) && isMeant(instance, person, right);

/** The profiles by which somebody has one of these rights. */
export const profilesWith = (instance: Instance, person: Person, rights: Right[]) =>
  profilesOf(instance, person).filter((profile) => rights.some((right) => allow(idsIn([profile]), right)));
