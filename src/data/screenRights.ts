import type { EditorCommand } from './editorCommands';
import { permissionEditorCommands } from './permissionEditorCommands';

/**
 * Who may open one of these may also open the list of other settings, and of the screens that it leads to those that
 * no permission names.
 */
const OTHER_SETTINGS: readonly EditorCommand[] = [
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

/** What the company's settings lead to, which no permission names: whoever may open those may open it, too. */
const OF_SETTINGS: readonly EditorCommand[] = [
  'instance/manageColors/edit',
  'language/all',
  'EditAcceptanceTerm',
  'EditPrivacyPolicy',
];

const SCREENS = new Map<string, readonly EditorCommand[]>(Object.entries(permissionEditorCommands));
const NAMED = new Set([...SCREENS.values()].flat());
NAMED.delete('otherconfigs/all');

/** Whether one of somebody's permissions names a screen. */
export const isNamedByOne = (permissions: readonly string[], screen: EditorCommand): boolean =>
  permissions.some((id) => SCREENS.get(id)?.includes(screen));

/** Whether somebody with these permissions may open a screen. */
export const mayOpen = (permissions: readonly string[], screen: EditorCommand): boolean =>
  isNamedByOne(permissions, screen) ||
  (OF_SETTINGS.includes(screen) && isNamedByOne(permissions, 'instance/edit')) ||
  (!NAMED.has(screen) && OTHER_SETTINGS.some((one) => isNamedByOne(permissions, one)));
