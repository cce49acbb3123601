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

/** Screens behind the company's settings, which no permission names: they take the right to the settings. */
const OF_SETTINGS: readonly EditorCommand[] = [
  'instance/manageColors/edit',
  'language/all',
  'EditAcceptanceTerm',
  'EditPrivacyPolicy',
];

/** Screens that connect the company with other systems. Their list leads elsewhere, too, so it is none of them. */
const isConnection = (screen: EditorCommand) => screen.startsWith('integrate/') && screen !== 'integrate/all';

const SCREENS = new Map<string, readonly EditorCommand[]>(Object.entries(permissionEditorCommands));
const NAMED = new Set([...SCREENS.values()].flat());
NAMED.delete('otherconfigs/all');

/** Whether one of these permissions names a screen. */
export const isNamedByOne = (permissions: readonly string[], screen: EditorCommand): boolean =>
  permissions.some((id) => SCREENS.get(id)?.includes(screen));

/** Whether these permissions open a screen. */
export const mayOpen = (permissions: readonly string[], screen: EditorCommand): boolean =>
  isNamedByOne(permissions, screen) ||
  (OF_SETTINGS.includes(screen) && isNamedByOne(permissions, 'instance/edit')) ||
  (!NAMED.has(screen) &&
    (isConnection(screen) ? ['integrateEmbbeded' as const] : OTHER_SETTINGS).some((one) =>
      isNamedByOne(permissions, one),
    ));

interface Administrator {
  /** the account that every company has from the start: our own people use it */
  isDefault?: boolean;
  profileAdmId?: number;
  status?: boolean;
  email?: string | null;
}

/**
 * Two screens are for single people among those who may open them. `approvers` names some by their addresses: the value of
 * `enable_two_factor_authentication_admins` while that is on.
 */
export function isMeantFor(screen: EditorCommand, person: Administrator, approvers = ''): boolean {
  if (screen === 'orvaneAdministrator/all') return person.isDefault === true;
  if (screen !== 'authorizationTotp/all') return true;
  const { profileAdmId, status, email } = person;
  return profileAdmId === 1 && status === true && !!email && approvers.split(',').includes(email);
}
