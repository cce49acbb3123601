import type { EditorCommand } from './editorCommands';
import { permissionEditorCommands } from './permissionEditorCommands';

/** Screens whose permissions also open the list "Other settings" and the screens that no permission names. */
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

/** Screens that belong to no permission. People who may change the company's settings may also open them. */
const OF_SETTINGS: readonly EditorCommand[] = [
  'instance/manageColors/edit',
  'language/all',
  'EditAcceptanceTerm',
  'EditPrivacyPolicy',
];

/**
 * Whether the screen connects the company to another system. The list `integrate/all` also leads to other
 * screens, so it does not count.
 */
const isConnection = (screen: EditorCommand) => screen.startsWith('integrate/') && screen !== 'integrate/all';

const SCREENS = new Map<string, readonly EditorCommand[]>(Object.entries(permissionEditorCommands));
const NAMED = new Set([...SCREENS.values()].flat());
NAMED.delete('otherconfigs/all');

/** Whether the screen belongs to one of the permissions. */
export const isNamedByOne = (permissions: readonly string[], screen: EditorCommand): boolean =>
  permissions.some((id) => SCREENS.get(id)?.includes(screen));

export const mayOpen = (permissions: readonly string[], screen: EditorCommand): boolean =>
  isNamedByOne(permissions, screen) ||
  (OF_SETTINGS.includes(screen) && isNamedByOne(permissions, 'instance/edit')) ||
  (!NAMED.has(screen) &&
    (isConnection(screen) ? ['integrateEmbbeded' as const] : OTHER_SETTINGS).some((one) =>
      isNamedByOne(permissions, one),
    ));

interface Administrator {
  /** the account that every company has from the start, used by the platform's staff */
  isDefault?: boolean;
  profileAdmId?: number;
  status?: boolean;
  email?: string | null;
}

/**
 * Restricts two screens further than permissions do: one to the platform's staff, one to administrators whose
 * e-mail address is in the list `approvers`.
 */
export function isMeantFor(screen: EditorCommand, person: Administrator, approvers = ''): boolean {
  if (screen === 'orvaneAdministrator/all') return person.isDefault === true;
  if (screen !== 'authorizationTotp/all') return true;
  const { profileAdmId, status, email } = person;
  return profileAdmId === 1 && status === true && !!email && approvers.split(',').includes(email);
}
