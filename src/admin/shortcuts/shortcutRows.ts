/*
 * Describes the shortcuts of each place in one table and works out which of them an administrator
 * gets there. A row of `shortcutRows` has up to three kinds of shortcut, and each names a command,
 * the ids to take from the page and, where needed, a condition of its own. `shortcutsOf` filters a
 * row by the store and by the facts of the page. It returns kinds and not the shortcuts
 * themselves, so callers look up the details in the same table.
 */
import { selectCompetitionsDecentralizeManagement } from '~/core/environment/decentralized';
import { sameId } from '~/core/legacy';
import { selectInstanceSettingEnabled } from '~/core/settings';
import type { StoreState } from '~/core/store/store';
import { selectTracks } from '~/core/tracks/trackListSelectors';
import { roundKindOf } from '~/data/activityTypeTable';
import type { EditorCommand } from '~/data/editorCommands';
import type { EditorParam } from '~/data/editorParams';
import { TRACK_TYPES } from '~/data/trackTypes';
import type { ShortcutPlace } from '~/shell/EditorShortcut';
import type { EditorParams } from '~/shell/routes/useEditorRoute';
import { isScreenOffered } from '../rights';
import { mayManageAttempts, mayManageRounds } from '../rounds/roundRights';
import { screenInUse } from '../screensV2';

/**
 * One button's target. `isOffered` is asked when the buttons are drawn, while `reads`, `params`,
 * `tabFor` and `event` matter only once the button is pressed. `command` isn't yet the screen to
 * open: `screenInUse` has to translate it, both for checking the right and for opening.
 */
export interface Shortcut {
  command: EditorCommand;
  /** translation key of the button's name; the title of the screen if left out */
  name?: string;
  /** ids that the screen gets from the learner's page, such as that of the open track */
  reads?: EditorParam[];
  /** further parameters for the screen that the button opens */
  params?: EditorParams;
  /** tab to open for administrators who may not see the first ones */
  tabFor?: (state: StoreState) => number | undefined;
  /** name in product analytics */
  event: string;
  /**
   * Further condition besides the right to the screen. Without it the shortcut is offered, because
   * `shortcutsOf` only hides those for which the result is exactly false.
   */
  isOffered?: (state: StoreState, facts: EditorParams) => boolean;
}

/**
 * Also the order of the buttons: `shortcutsOf` filters this list, so editing comes before adding
 * and listing, however a row is written.
 */
const KINDS = ['edit', 'add', 'list'] as const;
export type ShortcutKind = (typeof KINDS)[number];

/**
 * Shortcuts of one place. A kind that the row leaves out has no button there.
 */
interface ShortcutRow extends Partial<Record<ShortcutKind, Shortcut>> {
  /** beginning of the buttons' ids */
  id?: string;
  /** true if only administrators of the environment get the shortcuts */
  inOwnEnvironment?: boolean;
}

/**
 * Whether the page of a track has a shortcut to the track's editor. In galleries, each track has its own
 * shortcuts instead.
 */
function isTrackEditedOnItsPage(state: StoreState, { trackId }: EditorParams): boolean {
  const tracks = selectTracks(state);
  // If the page names no track from the list, the first track stands in for it. With an empty list
  // `track` stays undefined, and the check below then hides the shortcut.
  const track = tracks.find((one) => sameId(one.trackId, String(trackId))) ?? tracks[0];
  return (
    selectInstanceSettingEnabled(state, 'enable_new_environment_screen') === true &&
    track !== undefined &&
    track.typeId !== TRACK_TYPES.TRACK_TYPE_GALLERY
  );
}

/**
 * Shortcut beside an entry of the environment's menu, such as the blog, to the screen for editing its
 * contents.
 */
const menuRow = (command: EditorCommand, area: string, params?: EditorParams): ShortcutRow => ({
  edit: { command, reads: ['competitionId'], params, event: `Home - Atalhos Admin - ${area}` },
});

/**
 * Administrators who only manage attempts start at the tab for scoring answers, the second one that they see.
 */
const scoringTab = (state: StoreState) =>
  mayManageAttempts(state) && !mayManageRounds(state) ? 2 : undefined;

/** Shortcuts beside the rankings of groups. */
const rankingRow = (entity: 'group' | 'customGroupRanking'): ShortcutRow => ({
  add: { command: `${entity}/add`, event: 'Ranking - Atalhos Admin - Adicionar Grupo' },
  list: { command: `${entity}/all`, event: 'Ranking - Atalhos Admin - Listar Grupos' },
});

/**
 * Lists of ids that many rows share. An id that the page knows reaches the screen only if `reads`
 * names it.
 */
const ENVIRONMENT: EditorParam[] = ['competitionId'];
const TRACK: EditorParam[] = ['competitionId', 'trackId'];

/**
 * Places without a row get no buttons. Rows with `inOwnEnvironment` need `competitionId` among the
 * facts of the page, whether or not a shortcut reads it, because `isOwnEnvironment` compares it.
 * An empty `event` opens the screen without telling analytics. Each `menu:` entry has a key of its
 * own, and two of them open the same screen at different tabs: `menu:mission` at 4 and
 * `menu:track` at 3.
 */
export const shortcutRows: Partial<Record<ShortcutPlace, ShortcutRow>> = {
  user: {
    edit: { command: 'user/edit', reads: ['userId'], event: 'Home - Atalhos Admin - Editar Usuário' },
    add: { command: 'user/add', event: 'Home - Atalhos Admin - Adicionar Usuário' },
  },
  environment: {
    inOwnEnvironment: true,
    edit: {
      command: 'competition/edit',
      reads: ENVIRONMENT,
      event: 'Home - Atalhos Admin - Editar Ambiente',
    },
  },
  track: {
    id: 'step1_Training',
    inOwnEnvironment: true,
    edit: {
      command: 'track/edit',
      reads: TRACK,
      event: 'Home - Atalhos Admin - Editar Trilha',
      isOffered: isTrackEditedOnItsPage,
    },
    add: {
      command: 'round/add',
      reads: [...TRACK, 'order'],
      event: 'Home - Atalhos Admin - Adicionar Módulo',
    },
    list: { command: 'round/all', reads: TRACK, event: 'Home - Atalhos Admin - Listar Módulos' },
  },
  trackMenu: {
    inOwnEnvironment: true,
    edit: { command: 'track/edit', reads: TRACK, event: '' },
    add: { command: 'track/add', reads: ENVIRONMENT, event: '' },
    list: { command: 'track/all', reads: ENVIRONMENT, event: '' },
  },
  galleryTrack: {
    inOwnEnvironment: true,
    edit: { command: 'track/edit', reads: TRACK, event: 'Home - Atalhos Admin - Editar Trilha' },
    add: {
      command: 'round/add',
      reads: TRACK,
      event: 'Home - Atalhos Admin - Adicionar Módulo Trilha Galeria',
    },
  },
  round: {
    inOwnEnvironment: true,
    edit: {
      command: 'round/edit',
      reads: [...TRACK, 'roundId', 'attemptId'],
      tabFor: scoringTab,
      event: 'Player de atividade - Atalhos Admin - Editar Módulo',
    },
  },
  activity: {
    inOwnEnvironment: true,
    edit: {
      command: 'activity/edit',
      reads: ['activityId', 'activityTypeId', 'roundId', 'competitionId'],
      event: 'Player de atividade - Atalhos Admin - Editar Atividade',
    },
    add: {
      command: 'activity/add',
      reads: ['roundId', 'competitionId', 'attemptId', 'order'],
      event: 'Player de atividade - Atalhos Admin - Adicionar Atividade',
      // Hides the button if the type of the open activity has a kind of round in the activity type
      // table. The page has to give `activityTypeId` among its facts for this, although `reads`
      // doesn't pass it on to the screen.
      isOffered: (_, { activityTypeId }) => !roundKindOf(String(activityTypeId)),
    },
  },
  materials: {
    add: {
      command: 'matcomp/add',
      reads: ENVIRONMENT,
      event: 'Material Complementar - Atalhos Admin - Adicionar Material',
    },
    list: {
      command: 'matcomp/all',
      reads: ENVIRONMENT,
      event: 'Material Complementar - Atalhos Admin - Listar Materiais',
    },
  },
  environmentAchievements: {
    add: { command: 'achievement/add', event: 'Conquistas - Atalhos Admin - Adicionar Conquista' },
    list: {
      command: 'achievement/all',
      reads: ENVIRONMENT,
      event: 'Conquistas - Atalhos Admin - Listar Conquistas',
    },
  },
  store: { list: { command: 'ItemStoreManagement', reads: ENVIRONMENT, event: '' } },
  directChannel: {
    edit: {
      command: 'wiki/edit',
      reads: ENVIRONMENT,
      event: 'Canal Direto - Atalhos Admin - Editar Canal Direto',
    },
  },
  groups: rankingRow('group'),
  customRankings: rankingRow('customGroupRanking'),
  blog: {
    add: {
      command: 'blog/add',
      name: 'vyx.admin.Blog.AltTextCreateBlogPost',
      reads: ENVIRONMENT,
      event: 'Blog - Atalhos Admin - Adicionar Post',
    },
    list: {
      command: 'blog/all',
      name: 'vyx.admin.Blog.AltTextDisplayAllBlogPosts',
      reads: ENVIRONMENT,
      event: 'Blog - Atalhos Admin - Listar Posts',
    },
  },
  blogPost: { edit: { command: 'blog/edit', reads: ['postId', 'competitionId'], event: '' } },
  ownEnvironments: {
    add: { command: 'competition/menu', name: 'vyx.admin.editorNavBar.newCompetition', event: '' },
    list: { command: 'competition/all', event: '' },
  },
  skills: { add: { command: 'skill/add', event: '' }, list: { command: 'skill/all', event: '' } },
  people: { add: { command: 'user/add', event: '' }, list: { command: 'user/all', event: '' } },
  achievements: {
    add: { command: 'achievement/add', event: '' },
    list: { command: 'achievement/all', event: '' },
  },
  'menu:blog': menuRow('blog/all', 'Editar Blog'),
  'menu:mission': menuRow('competitionV2/edit', 'Editar Módulos', { activeTab: 4 }),
  'menu:track': menuRow('competitionV2/edit', 'SideMenu - Editar Trilhas', { activeTab: 3 }),
  'menu:direct_channel': menuRow('wiki/edit', 'Editar Canal Direto'),
  'menu:achievement': menuRow('achievement/all', 'Editar Conquistas'),
  'menu:store_items': menuRow('ItemStoreManagement', 'Editar Loja de Itens'),
  'menu:ranking': menuRow('ranking/edit', 'Editar Ranking'),
  'menu:complementary_material': menuRow('matcomp/all', 'Editar Materiais'),
};

/**
 * Looks for the page's environment among those from `selectCompetitionsDecentralizeManagement`. If
 * that list is empty, rows with `inOwnEnvironment` show nothing.
 */
const isOwnEnvironment = (state: StoreState, { competitionId }: EditorParams) =>
  selectCompetitionsDecentralizeManagement(state).some((one) => sameId(one.competitionId, competitionId));

/** Shortcuts that this administrator may use at a place. */
export function shortcutsOf(state: StoreState, place: ShortcutPlace, facts: EditorParams): ShortcutKind[] {
  const row = shortcutRows[place];
  // These checks concern the row as a whole, so a place that fails them is done before the rights
  // to single screens are looked up.
  if (!row || (row.inOwnEnvironment && !isOwnEnvironment(state, facts))) return [];
  // A kind stays if the row has it, its screen is offered and its own condition doesn't refuse. In
  // the row `store`, `edit` and `add` are missing, so their `command` is undefined and at most
  // `list` remains. In `galleryTrack`, an administrator with the right to `round/add` but not to
  // `track/edit` gets `['add']`.
  return KINDS.filter((kind) => {
    const { command, isOffered } = row[kind] ?? {};
    return (
      command && isScreenOffered(state, screenInUse(state, command)) && isOffered?.(state, facts) !== false
    );
  });
}
