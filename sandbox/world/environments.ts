import { lookup } from '../kit/lookup';
import type { RewardPartners } from './partners';
import type { Setting } from './settings';
import type { Store } from './store';
import type { TrackProfile } from './trackProfiles';
import type { Track } from './tracks';

/** A learning environment. Its record travels whole; who takes part and how it is set up are asked apart. */
export interface Environment {
  record: EnvironmentRecord;
  settings: Setting[];
  menu_items: MenuItem[];
  complementary_materials: Material[];
  tracks: Track[];
  /** groups whose people take part */
  group_ids: number[];
  /** who linked a group, and when */
  group_links: Record<number, { linked_by: number; registration_date: string }>;
  members: Member[];
  partners?: RewardPartners;
  store: Store;
}

export interface EnvironmentRecord {
  competition_id: number;
  name: string;
  description: string;
  /** active */
  available: boolean;
  /** shown to those who take part */
  is_visible: boolean;
  /** the environment that people start in */
  initial_competition: boolean;
  order: number;
  /** addresses of pictures; an environment without a logo shows the company's */
  competition_logo_url: string | null;
  competition_background_url: string | null;
  competition_thumbnail_url: string | null;
  start_date: string;
  end_date: string | null;
  /** -1 for none, -2 for all, otherwise up to this place in the ranking */
  show_name_in_ranking_above_score: number;
  show_group_name_in_ranking_above_score: number;
  visualization_of_ranking_participants_type_id: string;
  display_top_users_on_ranking: number | null;
  [field: string]: unknown;
}

export interface MenuItem {
  menu_group_id: 'top_menu' | 'left_menu' | 'bottom_menu_app';
  menu_item_id: string;
  menu_item_name: string;
  status: boolean;
  attributes: { key: string; value: string }[];
}

/** A file that stands beside the tracks. */
export interface Material {
  complementary_material_id: number;
  name: string;
  /** name in the environment's folder */
  file: string;
  /** name of a copy that says whose it is */
  file_name_with_water_mark: string | null;
  category_id: number | null;
  /** may be downloaded and printed */
  fl_permitir_download: boolean;
  send_date: string;
}

const membersById = lookup<Member>(({ user_id }) => user_id);

export const memberOf = ({ members }: Pick<Environment, 'members'>, { user_id }: { user_id: number }) =>
  membersById(members, user_id)[0];

/** Whether those who take part find it. */
export const isOpen = ({ record }: Environment) => record.available && record.is_visible;

/** A person who takes part in an environment. */
export interface Member {
  user_id: number;
  competition_profile: 'jogador' | 'gestor';
  /** their profile in each track; without it they take part in all */
  tracks?: TrackProfile[];
  /** the environment this person starts in */
  is_initial: boolean;
  is_first_access: boolean;
  /** when they last opened their notifications */
  notifications_seen_at: string | null;
}
