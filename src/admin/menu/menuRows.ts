import { selectSession } from '~/core/store/auth';
import type { StoreState } from '~/core/store/store';
import type { EditorCommand } from '~/data/editorCommands';
import { isScreenOffered } from '../rights';
import { screenInUse } from '../screensV2';

export interface MenuRow {
  /** translation key */
  label: string;
  command: EditorCommand;
  /** screen that includes this one; administrators who may open it don't get this row */
  unless?: EditorCommand;
  /** the only company that gets this row */
  customerId?: string;
  /** element id that the guided tour points at */
  id?: string;
  /** element id of the group that the row stands in */
  groupId?: string;
}

const ROWS: MenuRow[] = [
  { label: 'vyx.admin.editorNavBarDropdown.Competitions', command: 'competition/all', id: 'step1_menu' },
  { label: 'vyx.admin.editorNavBarDropdown.Tracks', command: 'track/all', id: 'step2_menu' },
  { label: 'vyx.admin.editorNavBarDropdown.Missions', command: 'round/all', id: 'step3_menu' },
  { label: 'vyx.admin.editorNavBarDropdown.Activities', command: 'activity/all' },
  { label: 'vyx.admin.editorNavBarDropdown.Users', command: 'user/all', id: 'step4_menu' },
  { label: 'vyx.admin.editorNavBarDropdown.Groups', command: 'group/all' },
  { label: 'vyx.admin.editorNavBarDropdown.AllReport', command: 'report/all', groupId: 'step5_menu' },
  { label: 'vyx.admin.editorNavBarDropdown.Analytics', command: 'analytics/home', groupId: 'step5_menu' },
  {
    label: 'vyx.admin.editorNavBarDropdown.Analytics',
    command: 'chart/home',
    unless: 'analytics/home',
    groupId: 'step5_menu',
  },
  { label: 'vyx.admin.editorNavBarDropdown.InstanceEdit', command: 'instance/edit' },
  { label: 'vyx.admin.editorNavBarDropdown.OtherConfigs', command: 'otherconfigs/all' },
  {
    label: 'vyx.admin.editorNavBarDropdown.ExportMareltoVendas',
    command: 'exportMarelto',
    customerId: 'marelto',
  },
];

/** The menu's rows for this administrator. */
export const menuRowsOf = (state: StoreState): MenuRow[] =>
  ROWS.filter(
    ({ command, customerId, unless }) =>
      (!customerId || customerId === selectSession(state).customerId) &&
      !(unless && isScreenOffered(state, unless)) &&
      isScreenOffered(state, screenInUse(state, command)),
  );

/** Names of the screens in product analytics; other screens are counted without a name. */
const EVENTS: Partial<Record<EditorCommand, string>> = {
  'competitionV2/all': 'Ambientes',
  'trackV2/all': 'Trilhas',
  'round/all': 'Módulos',
  'activity/all': 'Atividades',
  'user/all': 'Usuários',
  'group/all': 'Grupos',
  'report/all': 'Relatórios',
  'analytics/home': 'Analytics',
  'chart/home': 'Analytics',
  'instancev2/edit': 'Configurações',
  'otherconfigs/all': 'Outras Configurações',
};

export const eventOf = (command: EditorCommand) => EVENTS[command] ?? '';
