import { selectSession } from '~/core/store/auth';
import type { StoreState } from '~/core/store/store';
import type { EditorCommand } from '~/data/editorCommands';
import { isScreenOffered } from '../host/rights';
import { screenInUse } from '../newerScreens';

export interface MenuRow {
  /** key of its text */
  label: string;
  command: EditorCommand;
  /** for those alone who may not open this one, whose screen shows it, too */
  unless?: EditorCommand;
  /** for this company alone */
  customerId?: string;
  /** what the guided tour aims at */
  id?: string;
  /** the id of the element around this row and its neighbours */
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

/** The areas that this administrator may open. */
export const menuRowsOf = (state: StoreState): MenuRow[] =>
  ROWS.filter(
    ({ command, customerId, unless }) =>
      (!customerId || customerId === selectSession(state).customerId) &&
      !(unless && isScreenOffered(state, unless)) &&
      isScreenOffered(state, screenInUse(state, command)),
  );

/** How product analytics call the areas; the others are counted without a name. */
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
