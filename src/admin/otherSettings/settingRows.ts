/*
 * Defines the cards of the further settings and selects those that the current administrator may
 * see. Each row states its own conditions as data, and settingRowsOf applies them in one place, so
 * a new setting normally needs just a new entry. The component that shows the rows decides from
 * act and command what a press does.
 */
import type { StoreState } from '~/core/store/store';
import { checkUserPermission } from '~/core/user/permissions';
import type { EditorCommand } from '~/data/editorCommands';
import type { IconName } from '~/shell/ui/display/Icon';
import { isScreenOffered, mayOpenScreen } from '../rights';
import { hasSkills } from '../skills/skills';
import { hasIntegrations } from './integrationRows';

/**
 * The three conditions command, right and isOffered are optional and add up. A row that has none
 * of them would be visible to everybody who can open the list, so an entry with only an act needs
 * a right.
 */
export interface SettingRow {
  /** translation key */
  label: string;
  icon: IconName;
  /** screen that the row opens; only administrators who may open this screen see the row */
  command?: EditorCommand;
  /** action of a row that opens no screen */
  act?: 'editTexts' | 'openFiles';
  /** another screen that administrators must be allowed to open to see the row */
  right?: EditorCommand;
  /**
   * Runs inside a store selector, so it has to answer at once from the state and must not change
   * anything.
   */
  isOffered?: (state: StoreState) => boolean;
  /** name in product analytics */
  area?: string;
}

/**
 * The order here is the order of the cards. Two entries depart from the usual pattern of one
 * command. Editing texts has a command as well as an act, so "label/edit" must be offered and the
 * right for "notification/all" must be held, yet a press runs the act. The file manager has no
 * command, so its right alone decides whether it is visible.
 */
const ROWS: SettingRow[] = [
  {
    label: 'vyx.admin.editorNavBarDropdown.OrvaneAdministrator',
    icon: 'key',
    command: 'orvaneAdministrator/all',
  },
  {
    label: 'vyx.admin.editorNavBarDropdown.TotpAuthorization',
    icon: 'user-shield',
    command: 'authorizationTotp/all',
  },
  {
    label: 'vyx.admin.editorNavBarDropdown.AdditionalFields',
    icon: 'database',
    command: 'attributesGroups/all',
    area: 'Campos Adicionais',
  },
  {
    label: 'vyx.admin.editorNavBarDropdown.Certificates',
    icon: 'certificate',
    command: 'certificate/menu',
    area: 'Certificados',
  },
  {
    label: 'vyx.admin.OtherConfigList.Exemption',
    icon: 'user-friends',
    command: 'exemptionList/all',
    right: 'exemptionEmbbeded',
    area: 'Dispensa de Usuários',
  },
  {
    label: 'vyx.admin.editorNavBarDropdown.ChangeLabels',
    icon: 'tag',
    command: 'label/edit',
    act: 'editTexts',
    right: 'notification/all',
    area: 'Editar rótulos',
  },
  {
    label: 'vyx.admin.OtherConfigList.FileManager',
    icon: 'folder-open',
    act: 'openFiles',
    right: 'integrateEmbbeded',
    area: 'Gerenciador de arquivos',
  },
  {
    label: 'vyx.admin.editorNavBarDropdown.Skills',
    icon: 'star',
    command: 'skill/all',
    isOffered: hasSkills,
  },
  {
    label: 'vyx.admin.OtherConfigList.DataImport',
    icon: 'file-import',
    command: 'importQueue/all',
    area: 'Importação de dados',
  },
  {
    label: 'vyx.admin.OtherConfigList.Integrations',
    icon: 'plug',
    command: 'integrate/all',
    isOffered: hasIntegrations,
    area: 'Integrações',
  },
  {
    label: 'vyx.admin.Bin',
    icon: 'trash-alt',
    command: 'bin/all',
    area: 'Lixeira',
  },
  {
    label: 'vyx.admin.editorNavBar.ItemsStore',
    icon: 'store',
    command: 'ItemStoreManagement',
  },
  {
    label: 'vyx.admin.OtherConfigList.ModerationAckonowledgement',
    icon: 'thumbs-up',
    command: 'AcknowledgementEmbbeded',
  },
  {
    label: 'vyx.admin.OtherConfigList.Notification',
    icon: 'bell',
    command: 'notification/all',
  },
  {
    label: 'vyx.admin.editorNavBar.SystemEmailEmbbeded',
    icon: 'envelope',
    command: 'emailEmbbeded',
  },
  {
    // Only administrators who may not edit environments get this row; all others find the themes in an
    // environment's editor.
    label: 'vyx.admin.editorNavBar.Themes',
    icon: 'palette',
    command: 'theme/all',
    // The negation makes this row the counterpart of the environment's editor: whoever may open
    // "competition/edit" does not see it. The right to the theme screen is still checked
    // separately through command.
    isOffered: (state) => !mayOpenScreen(state, 'competition/edit'),
  },
  {
    label: 'vyx.admin.OtherConfigList.ProfileAdministrator',
    icon: 'user-cog',
    command: 'adminProfile/all',
    area: 'Perfis de administrador',
  },
  {
    label: 'vyx.admin.OtherConfigList.targetAudience',
    icon: 'list',
    command: 'targetAudience/all',
    area: 'Público-alvo',
  },
];

/**
 * A condition that a row leaves out counts as met. The file manager, for example, skips the first
 * check, must pass the second and passes the third by default. The result is a new array of the
 * same row objects, so subscribers should compare it with shallowEqual, as a comparison by
 * reference would see a change each time.
 */
export const settingRowsOf = (state: StoreState) =>
  ROWS.filter(
    ({ command, right, isOffered }) =>
      (!command || isScreenOffered(state, command)) &&
      (!right || checkUserPermission(state, right)) &&
      (isOffered?.(state) ?? true),
  );
