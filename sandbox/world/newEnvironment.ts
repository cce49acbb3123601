/*
 * Creates environments with default settings, menus and a two-tab store, either from known record
 * fields or from the flat body that an editor sends. For a body, the keys are first split into
 * record fields and setting changes. The fields then override the record defaults, and the changes
 * are applied to the finished environment's settings. Menus and store tabs are built anew on each
 * call, so environments don't share them.
 */
import type { Environment, EnvironmentRecord, MenuItem } from './environments';
import { changeSetting, type SettingChange, settingsOf } from './settings';
import type { Store } from './store';

/**
 * Defaults by setting id. `settingsOf` converts them for each new environment, and an editor's
 * changes are applied on top.
 */
const SETTINGS = {
  competition_theme: 'vazio',
  show_side_menu: true,
  enable_gamification_itens: true,
  enable_coins: true,
  enable_user_coins: true,
  allow_title_in_activity: true,
  enable_ranking: true,
  enable_user_ranking: true,
  enable_user_ranking_position: true,
  enable_user_points: true,
  enable_achievements: true,
  enable_orvane_store: true,
  enable_blog: true,
  enable_direct_channel: true,
  enable_my_profile_view: true,
  enable_viewing_my_profile_in_environment: true,
  show_custom_menu: true,
  ranking_user_group_list_mode: 'standard',
};

/**
 * The order of the keys matters, because `menuItems` numbers the items by their position within a
 * group. `mission` gets order 2 in `bottom_menu_app` but 1 in `left_menu`, and inserting a line
 * shifts all the items after it.
 */
const MENUS: Partial<Record<MenuItem['menu_group_id'], Record<string, string>>> = {
  bottom_menu_app: {
    profile: 'Perfis',
    mission: 'Missões',
    ranking: 'Ranking',
    achievement: 'Conquistas',
    store_items: 'Loja de Items',
    track: 'Trilhas',
    blog: 'Blog',
    direct_channel: 'Canal Direto',
  },
  left_menu: {
    mission: 'Missões',
    track: 'Trilhas',
    ranking: 'Ranking',
    store_items: 'Loja de Items',
    achievement: 'Conquistas',
    blog: 'Blog',
    direct_channel: 'Canal Direto',
    complementary_material: 'Material Complementar',
  },
};

/**
 * `Object.entries` widens the group keys to plain strings, hence the cast back to the id type. The
 * order is stored as text and starts at 1 again in each group.
 */
const menuItems = (): MenuItem[] =>
  Object.entries(MENUS).flatMap(([group, items]) =>
    Object.entries(items).map(([menu_item_id, menu_item_name], index) => ({
      menu_group_id: group as MenuItem['menu_group_id'],
      menu_item_id,
      menu_item_name,
      status: true,
      attributes: [
        { key: 'type', value: 'theme' },
        { key: 'order', value: String(index + 1) },
      ],
    })),
  );

/** Separates an environment's fields from its settings, which are sent as `ID__enabled` and `ID__value`. */
export function splitSettings(body: Record<string, unknown>) {
  const record: Record<string, unknown> = {};
  const settings: Record<string, SettingChange> = {};
  for (const [key, value] of Object.entries(body)) {
    // The greedy `.+` splits at the last separator, so `a__b__value` gives the id `a__b` and the
    // field `value`. Without a match, the empty array leaves both undefined.
    const [, id, field] = /^(.+)__(enabled|value)$/.exec(key) ?? [];
    // The two halves of a setting arrive as separate keys in any order, so each is merged into
    // what is already there: `enable_blog__enabled` and `enable_blog__value` end up in one change.
    // A key that contains `__` but has another ending, such as `enable_blog__color`, is dropped
    // and doesn't reach the record.
    if (id && field) settings[id] = { ...settings[id], [field]: value };
    else if (!key.includes('__')) record[key] = value;
  }
  return { record, settings };
}

/** Every store starts with a tab for avatar items and another for products. */
const newStore = (competition_id: number): Store => ({
  tabs: [
    ['Avatar', 'Avatar', 'Avatar'],
    ['Produtos', 'Products', 'Productos'],
  ].map(([portuguese = '', english = '', spanish = ''], place) => ({
    avatar_store_tab_id: competition_id * 100 + place + 1,
    languages: [
      { language_id: 'pt-BR', text: portuguese },
      { language_id: 'en-US', text: english },
      { language_id: 'es-ES', text: spanish },
    ],
    order: place + 1,
    can_be_deleted: false,
  })),
  items: [],
});

/**
 * `competition_id` is required because the store's tab ids derive from it: environment 7 gets tabs
 * 701 and 702.
 */
type NewRecord = Partial<EnvironmentRecord> & Pick<EnvironmentRecord, 'competition_id'>;

/** An environment without members, with default settings. */
export const newEnvironment = (own: NewRecord, now: Date): Environment => ({
  record: {
    name: '',
    description: '',
    available: true,
    is_visible: true,
    initial_competition: false,
    order: 1,
    competition_logo_url: null,
    competition_background_url: null,
    competition_thumbnail_url: null,
    percentage_coins: 100,
    start_date: now.toISOString(),
    end_date: null,
    show_name_in_ranking_above_score: -2,
    show_group_name_in_ranking_above_score: -2,
    ranking_id: 1,
    group_ranking_display_rule: 'total',
    use_tiebreaker_criteria_group_ranking: true,
    tiebreaker_criteria_group_ranking: 'lowest_response_time',
    visualization_of_ranking_participants_type_id: 'all_participants_of_the_competition',
    display_top_users_on_ranking: null,
    ...own,
  },
  settings: settingsOf(SETTINGS),
  menu_items: menuItems(),
  complementary_materials: [],
  tracks: [],
  group_ids: [],
  group_links: {},
  members: [],
  store: newStore(own.competition_id),
});

/** Creates an environment from the fields and settings that an editor sends. */
export function environmentFrom(
  body: Record<string, unknown>,
  competition_id: number,
  now: Date,
): Environment {
  const { record, settings } = splitSettings(body);
  // The argument comes after the body's fields, so a `competition_id` in the body can't replace
  // it.
  const environment = newEnvironment({ ...record, competition_id }, now);
  // Runs after the defaults are in place, so settings that the body doesn't mention keep their
  // default.
  for (const [id, change] of Object.entries(settings)) changeSetting(environment.settings, id, change);
  return environment;
}
