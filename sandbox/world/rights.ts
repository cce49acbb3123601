import type { EditorCommand } from '../../src/data/editorCommands';
import { type PermissionId, permissionEditorCommands } from '../../src/data/permissionEditorCommands';
import { mayOpen } from '../../src/data/screenRights';
import type { Instance } from './instance';
import type { Person } from './people';

/** A named set of permissions. An administrator holds any number of them. */
export interface AdminProfile {
  profile_id: number;
  name: string;
  can_be_edited: boolean;
  permissions: { permission_id: PermissionId }[];
}

export const ALL_PERMISSIONS = Object.keys(permissionEditorCommands) as PermissionId[];

/** What an administrator may do, by all their profiles; learners may do nothing. */
export function permissionsOf(
  { accounts, admin_profiles }: Instance,
  { user_id, profile_adm_id }: Person,
): PermissionId[] {
  if (profile_adm_id !== 1) return [];
  const held = accounts.find((account) => account.user_id === user_id)?.admin_profile_ids ?? [];
  const permissions = admin_profiles
    .filter(({ profile_id }) => held.includes(profile_id))
    .flatMap((profile) => profile.permissions.map(({ permission_id }) => permission_id));
  return [...new Set(permissions)];
}

/** Whether somebody decides who else is an administrator, and what they may do. */
export const mayManageAdmins = (instance: Instance, person: Person) =>
  permissionsOf(instance, person).includes('UserManagementAdminProfile');

/** A screen that somebody may open, or a permission where parts of a screen ask for that. */
export type Right = EditorCommand | PermissionId;

const isPermission = (right: Right): right is PermissionId => Object.hasOwn(permissionEditorCommands, right);

export function hasRight(instance: Instance, person: Person, right: Right): boolean {
  const permissions = permissionsOf(instance, person);
  return isPermission(right) ? permissions.includes(right) : mayOpen(permissions, right);
}
