import type { EditorCommand } from '../../src/data/editorCommands';
import { otherSettingsCommands } from '../../src/data/otherSettingsCommands';
import { permissionEditorCommands } from '../../src/data/permissionEditorCommands';
import type { Instance } from './instance';
import type { Person } from './people';

/** A named set of permissions. An administrator holds any number of them. */
export interface AdminProfile {
  profile_id: number;
  name: string;
  can_be_edited: boolean;
  permissions: { permission_id: string }[];
}

const SCREENS = Object.entries(permissionEditorCommands);

/** The last one opens no screen: it lets who manages people also decide what administrators may do. */
export const ALL_PERMISSIONS = [...Object.keys(permissionEditorCommands), 'UserManagementAdminProfile'];

/** What an administrator may do, by all their profiles; learners may do nothing. */
export function permissionsOf(
  { accounts, admin_profiles }: Instance,
  { user_id, profile_adm_id }: Person,
): string[] {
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

/** Whether somebody may do what an administration screen does. */
export function mayUseScreen(instance: Instance, person: Person, screen: EditorCommand): boolean {
  const permissions = permissionsOf(instance, person);
  const opens = (id: string, command: EditorCommand) => permissionEditorCommands[id]?.includes(command);
  if (permissions.some((id) => opens(id, screen))) return true;
  const isNamed = SCREENS.some(([, commands]) => commands.includes(screen)) && screen !== 'otherconfigs/all';
  return !isNamed && otherSettingsCommands.some((one) => permissions.some((id) => opens(id, one)));
}
