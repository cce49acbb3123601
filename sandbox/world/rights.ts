import type { EditorCommand } from '../../src/data/editorCommands';
import { otherSettingsCommands } from '../../src/data/otherSettingsCommands';
import { permissionEditorCommands } from '../../src/data/permissionEditorCommands';
import type { Instance } from './instance';
import type { Person } from './people';

const ALL_PERMISSIONS = Object.keys(permissionEditorCommands);

/** What an administrator may do; learners may do nothing. */
export function permissionsOf({ accounts }: Instance, { user_id, profile_adm_id }: Person): string[] {
  if (profile_adm_id !== 1) return [];
  return accounts.find((account) => account.user_id === user_id)?.permissions ?? ALL_PERMISSIONS;
}

/** Whether somebody may do what an administration screen does. */
export function mayUseScreen(instance: Instance, person: Person, screen: EditorCommand): boolean {
  const permissions = permissionsOf(instance, person);
  const opens = (id: string, command: EditorCommand) => permissionEditorCommands[id]?.includes(command);
  if (permissions.some((id) => opens(id, screen))) return true;
  const isNamed = ALL_PERMISSIONS.some((id) => opens(id, screen)) && screen !== 'otherconfigs/all';
  return !isNamed && otherSettingsCommands.some((one) => permissions.some((id) => opens(id, one)));
}
