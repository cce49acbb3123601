/*
 * Defines the cards for outside services and filters them by the state of the store. A row passes
 * if its screen is offered, the administrator has the needed right and the row's own condition, if
 * it has one, holds. The list of integrations shows the result, and the settings list uses
 * hasIntegrations to decide whether to link to that list at all.
 */
import { appConfig } from '~/core/config';
import { selectInstanceSetting } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import type { StoreState } from '~/core/store/store';
import { checkUserPermission } from '~/core/user/permissions';
import type { EditorCommand } from '~/data/editorCommands';
import type { InstanceSettingId } from '~/data/settingIds';
import type { IconName } from '~/shell/ui/display/Icon';
import { isScreenOffered } from '../rights';

interface IntegrationRow {
  /** translation key, or name of the service */
  label: string;
  icon: IconName;
  /**
   * Serves two purposes: it is the screen that a press opens, and a row is hidden when this screen
   * is not offered.
   */
  command: EditorCommand;
  /** screen whose right is needed to see the row; the screen for integrations if left out */
  right?: EditorCommand;
  /**
   * Extra condition on top of screen and right; a row without it counts as offered.
   */
  isOffered?: (state: StoreState) => boolean;
}

/** Whether a setting is known to be off. Rows stay visible while the settings are loading. */
const isOff = (state: StoreState, id: InstanceSettingId) =>
  selectInstanceSetting(state, id)?.enabled === false;

/**
 * The order here is the order of the cards. The objects are created once, and components that
 * compare the filtered rows with shallowEqual rely on their staying the same.
 */
const ROWS: IntegrationRow[] = [
  { label: 'AD (LDAP)', icon: ['fab', 'microsoft'], command: 'integrate/ad/all' },
  { label: 'vyx.admin.IntegrateList.CustomLogin', icon: 'key', command: 'integrate/customLogin/all' },
  {
    label: 'vyx.admin.IntegrateList.RegistrationKey',
    icon: 'key',
    command: 'RegisterKey/all',
    right: 'registerKeyEmbbeded',
  },
  {
    label: 'Freshchat',
    icon: 'comments',
    command: 'integrate/freshchat/all',
    // Either setting hides the row, but only by an explicit false. If one is enabled and the other
    // has not loaded yet, both checks pass and the row shows.
    isOffered: (state) =>
      !isOff(state, 'enable_new_environment_screen') && !isOff(state, 'enable_plugin_tab'),
  },
  { label: 'Google', icon: ['fab', 'google'], command: 'integrate/google/all' },
  {
    label: 'vyx.admin.IntegrateList.Plugins',
    icon: 'plug',
    command: 'integrate/externalPlugins/all',
    isOffered: (state) => !isOff(state, 'enable_new_environment_screen'),
  },
  {
    label: 'vyx.admin.connections.CourseProvider',
    icon: 'graduation-cap',
    command: 'integrate/alura/all',
    // Comparing with true turns a configuration without this list into false, so the row is then
    // hidden from every customer.
    isOffered: (state) =>
      appConfig().courseProviderCustomers?.includes(selectIdentity(state).customerId) === true,
  },
  { label: 'vyx.admin.IntegrateList.Teams', icon: 'video', command: 'integrate/teams/menu' },
  { label: 'vyx.admin.IntegrateScorm.Title', icon: 'box-open', command: 'integrate/scorm' },
  { label: 'vyx.admin.IntegrateList.Orvane', icon: 'rocket', command: 'integrate/orvane/all' },
  { label: 'Microsoft', icon: ['fab', 'microsoft'], command: 'integrate/microsoft/all' },
  { label: 'Zoom', icon: 'video', command: 'integrate/zoom/all' },
];

/** Rows for the outside services that this administrator can connect. */
export const integrationRowsOf = (state: StoreState) =>
  ROWS.filter(
    ({ command, right = 'integrateEmbbeded', isOffered }) =>
      isScreenOffered(state, command) && checkUserPermission(state, right) && (isOffered?.(state) ?? true),
  );

/**
 * Follows the same filter as the list, so a link shown by this check does not lead to an empty
 * screen. One row is enough: the right "registerKeyEmbbeded" alone can make it true through the
 * registration key.
 */
export const hasIntegrations = (state: StoreState) => integrationRowsOf(state).length > 0;
