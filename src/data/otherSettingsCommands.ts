import type { EditorCommand } from './editorCommands';

/**
 * Who may open one of these may also open the list of other settings, and of the screens that it leads to those that
 * no permission names.
 */
export const otherSettingsCommands: readonly EditorCommand[] = [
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
