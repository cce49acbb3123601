import type { Environment, EnvironmentRecord, MenuItem } from './environments';
import { settingsOf } from './settings';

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
};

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

type NewRecord = Partial<EnvironmentRecord> & Pick<EnvironmentRecord, 'competition_id'>;

/** An environment without anybody in it, set up as the platform does. */
export const newEnvironment = (own: NewRecord, now: Date): Environment => ({
  record: {
    name: '',
    description: '',
    thumb: '',
    status: true,
    available: true,
    start_date: now.toISOString(),
    end_date: null,
    show_name_in_ranking_above_score: -2,
    show_group_name_in_ranking_above_score: -1,
    visualization_of_ranking_participants_type_id: 'all_users_on_ranking',
    display_top_users_on_ranking: null,
    ...own,
  },
  settings: settingsOf(SETTINGS),
  menu_items: menuItems(),
  background_url: '',
  complementary_materials: [],
  tracks: [],
  group_ids: [],
  members: [],
});
