import { lookup } from '../kit/lookup';
import type { RewardPartners } from './partners';
import type { Setting } from './settings';
import type { Store } from './store';
import type { TrackProfile } from './trackProfiles';
import type { Track } from './tracks';

/**
 * A learning environment. Requests for an environment return all of `record`; members and settings have
 * requests of their own.
 */
export interface Environment {
  record: EnvironmentRecord;
  settings: Setting[];
  menu_items: MenuItem[];
  complementary_materials: Material[];
  tracks: Track[];
  /** Groups whose people take part. */
  group_ids: number[];
  /** Who added each group to the environment, and when; keyed by group id. */
  group_links: Record<number, { linked_by: number; registration_date: string }>;
  members: Member[];
  partners?: RewardPartners;
  store: Store;
}

export interface EnvironmentRecord {
  competition_id: number;
  name: string;
  description: string;
  available: boolean;
  /** Shown to learners. */
  is_visible: boolean;
  /** The environment in which people start. */
  initial_competition: boolean;
  order: number;
  /** Addresses of pictures. Environments without a logo show the company's. */
  competition_logo_url: string | null;
  competition_background_url: string | null;
  competition_thumbnail_url: string | null;
  start_date: string;
  end_date: string | null;
  /** -1 hides all names, -2 shows all; other values show names from this score on. */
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

/** A file that an environment offers to learners, in addition to its tracks. */
export interface Material {
  complementary_material_id: number;
  name: string;
  /** File name in the environment's folder. */
  file: string;
  /** File name of the copy with a watermark. */
  file_name_with_water_mark: string | null;
  category_id: number | null;
  /** Allows people to download and print the file. */
  fl_permitir_download: boolean;
  send_date: string;
}

const membersById = lookup<Member>(({ user_id }) => user_id);

export const memberOf = ({ members }: Pick<Environment, 'members'>, { user_id }: { user_id: number }) =>
  membersById(members, user_id)[0];

/** Whether learners see the environment. */
export const isOpen = ({ record }: Environment) => record.available && record.is_visible;

export interface Member {
  user_id: number;
  competition_profile: 'jogador' | 'gestor';
  /** The person's role in each track. If missing, the person takes part in all tracks. */
  tracks?: TrackProfile[];
  /** Whether the person starts in this environment. */
  is_initial: boolean;
  is_first_access: boolean;
  /** When the person last opened the notifications. */
  notifications_seen_at: string | null;
}
