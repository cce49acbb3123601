import { selectInstanceSettingEnabled } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import { checkUserPermission } from '~/core/user/permissions';
import type { EditorCommand } from '~/data/editorCommands';
import type { IconName } from '~/shell/ui/display/Icon';
import { isScreenOffered, mayOpenScreen } from '../kit/host/rights';
import { hasIntegrations } from './integrationRows';

export interface SettingRow {
  /** key of its text */
  label: string;
  icon: IconName;
  /** the screen that it opens, or what it cannot do without */
  command?: EditorCommand;
  /** what it does instead of opening a screen */
  act?: 'editTexts' | 'openFiles';
  /** a second right that it takes */
  right?: EditorCommand;
  isOffered?: (state: StoreState) => boolean;
  /** what product analytics call it */
  area?: string;
}

/** Companies on the newer environment screens can do without skills. */
const hasSkills = (state: StoreState) =>
  !selectInstanceSettingEnabled(state, 'enable_new_environment_screen') ||
  selectInstanceSettingEnabled(state, 'enable_skills') === true;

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
    // People who set up environments find the themes there.
    label: 'vyx.admin.editorNavBar.Themes',
    icon: 'palette',
    command: 'theme/all',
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

/** The areas without an entry of their own in the menu, as far as there is a screen and this administrator may use it. */
export const settingRowsOf = (state: StoreState) =>
  ROWS.filter(
    ({ command, right, isOffered }) =>
      (!command || isScreenOffered(state, command)) &&
      (!right || checkUserPermission(state, right)) &&
      (isOffered?.(state) ?? true),
  );
