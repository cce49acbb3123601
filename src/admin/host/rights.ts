import { defineLoad } from '~/core/loads/defineLoad';
import type { StoreState } from '~/core/store/store';
import { selectUserPermissionIds } from '~/core/user/permissions';
import type { EditorCommand } from '~/data/editorCommands';
import { mayOpen } from '~/data/screenRights';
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

/** Whether the signed-in administrator may open a screen. */
export const mayOpenScreen = (state: StoreState, command: EditorCommand) =>
  mayOpen(selectUserPermissionIds(state), command);

/** Whether to offer a way to a screen: there is one, and this administrator may open it. */
export const isScreenOffered = (state: StoreState, command: EditorCommand) =>
  Object.hasOwn(screens, command) && mayOpenScreen(state, command);
