import { defineLoad } from '~/core/requests/defineLoad';
import { selectInstanceSetting } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import { selectUserPermissionIds } from '~/core/user/permissions';
import { selectUser } from '~/core/user/user';
import type { EditorCommand } from '~/data/editorCommands';
import { isMeantFor, mayOpen } from '~/data/screenRights';
import { screens, views } from './screens';

type Id = string | number;

export const loadUserPermissions = defineLoad({
  entity: 'userPermissions',
  request: (customerId: Id, userId: Id) => ({
    url: `/${customerId}/users/${userId}/permissions`,
    // If this request fails, the administration's bar says so and offers another try.
    disableErrorMessage: true,
  }),
});

/** Whether the signed-in administrator may open a screen. */
export const mayOpenScreen = (state: StoreState, command: EditorCommand) =>
  mayOpen(selectUserPermissionIds(state), command);

/**
 * Whether the signed-in administrator is among those for whom a screen is meant. After a reload, the settings
 * that decide this may arrive later than the permissions.
 */
export function isScreenMeant(state: StoreState, command: EditorCommand) {
  const approvers = selectInstanceSetting(state, 'enable_two_factor_authentication_admins');
  return isMeantFor(command, selectUser(state), approvers?.enabled ? String(approvers.value) : undefined);
}

/** Whether to offer a link to a screen: the screen exists, and this administrator may open it. */
export function isScreenOffered(state: StoreState, command: EditorCommand) {
  const screen = views[command] ?? command;
  return Object.hasOwn(screens, screen) && mayOpenScreen(state, screen) && isScreenMeant(state, screen);
}
