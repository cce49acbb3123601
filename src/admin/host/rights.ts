import { defineLoad } from '~/core/loads/defineLoad';
import type { StoreState } from '~/core/store/store';
import { checkUserPermission } from '~/core/user/permissions';
import { editorCommands } from '~/data/editorCommands';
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

/** Whoever may do one of these may open the list of other settings, and what stands there without a right of its own. */
const OTHER_SETTINGS = [
  'itemsStoreEmbbeded',
  'updateScoreEmbbeded',
  'exemptionEmbbeded',
  'AcknowledgementEmbbeded',
  'permissionEmbbeded',
  'logoEmbbeded',
  'notificationEmbbeded',
  'emailEmbbeded',
  'registerKeyEmbbeded',
  'integrateEmbbeded',
];

const commandsWithRight = new Set<string>(Object.values(permissionEditorCommands).flat());

/** Whether the signed-in administrator may open a screen. */
export function mayOpenScreen(state: StoreState, command: string): boolean {
  if (checkUserPermission(state, command)) return true;
  if (command !== editorCommands.OTHER_CONFIGS && commandsWithRight.has(command)) return false;
  return OTHER_SETTINGS.some((one) => checkUserPermission(state, one));
}

/** Whether to offer a way to a screen: there is one, and this administrator may open it. */
export const isScreenOffered = (state: StoreState, command: string) =>
  command in screens && mayOpenScreen(state, command);
