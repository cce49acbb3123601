import { defineLoad } from '~/core/loads/defineLoad';
import type { StoreState } from '~/core/store/store';
import { checkUserPermission } from '~/core/user/permissions';
import { editorCommands } from '~/data/editorCommands';
import { otherSettingsCommands } from '~/data/otherSettingsCommands';
import { permissionEditorCommands } from '~/data/permissionEditorCommands';
import { screens } from '../screens';

type Id = string | number;

export const loadUserPermissions = defineLoad({
  entity: 'userPermissions',
  request: (customerId: Id, userId: Id) => ({
    url: `/${customerId}/users/${userId}/permissions`,
    // The administration bar tells of the failure, with another try.
    disableErrorMessage: true,
  }),
});

const commandsWithRight = new Set<string>(Object.values(permissionEditorCommands).flat());

/** Whether the signed-in administrator may open a screen. Those that no permission names go with the other settings. */
export function mayOpenScreen(state: StoreState, command: string): boolean {
  if (checkUserPermission(state, command)) return true;
  if (command !== editorCommands.OTHER_CONFIGS && commandsWithRight.has(command)) return false;
  return otherSettingsCommands.some((one) => checkUserPermission(state, one));
}

/** Whether to offer a way to a screen: there is one, and this administrator may open it. */
export const isScreenOffered = (state: StoreState, command: string) =>
  Object.hasOwn(screens, command) && mayOpenScreen(state, command);
