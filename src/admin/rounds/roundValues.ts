import type { FormElement } from '../kit/form/elements';

export interface AttemptRule {
  /** percent of the module's score that learners can earn in this attempt */
  percentage_of_score: number;
  /** days to wait after a failed attempt */
  release_period_in_days: number;
}

interface ChallengeRule {
  status?: boolean;
  points?: number | null;
  target_audience_id?: string;
  is_challenge_required?: boolean;
  attribute_score_when_opponent_does_not_complete_mission?: boolean;
}

/** Values of a module's form. Fields unknown to the editors are sent back unchanged. */
export interface RoundValues {
  round_id?: number;
  track_id: number;
  /** true for a link, which leads to another place instead of holding activities */
  is_link_module_type?: boolean;
  link_type_selected?: string;
  competition_url_id?: number | null;
  track_url_id?: number | null;
  round_url_id?: number | null;
  name: string;
  subject?: string;
  description?: string;
  thumbnail?: string | null;
  start_date?: string;
  end_date?: string;
  workload?: number | null;
  order?: number | null;
  external_code?: string;
  status?: boolean;
  visible?: boolean;
  show_stars?: boolean;
  /** percentages of the score for one, two and three stars; the form edits them as `star1` to `star3` */
  scores?: number[] | null;
  star1?: number | null;
  star2?: number | null;
  star3?: number | null;
  enable_round_certificate?: boolean;
  certificate_id?: number | null;
  certificate_view_rule?: string;
  certificate_content?: string;
  certificate_additional_field_text?: string;
  enable_linkedin_button?: boolean;
  enable_send_notification_certificate_available?: boolean;
  challenge?: ChallengeRule;
  enable_coin_bonus?: boolean;
  number_of_coins?: string | number | null;
  allow_review_after_finishing_mission?: boolean;
  allow_navigation?: boolean;
  enable_prerequisite_between_modules?: boolean;
  /** id of the module that learners must complete before this one */
  prerequisite?: string | null;
  send_round_opening_reminder?: boolean;
  send_round_closing_reminder?: boolean;
  points?: number | null;
  allow_partial_score?: boolean;
  display_mission_score?: boolean;
  show_score_panel?: boolean;
  allow_answer_key?: boolean;
  allow_correction?: boolean;
  show_feedback?: boolean;
  allow_points_after_disapproval?: boolean;
  enable_total_bonus_when_approved?: boolean;
  total_bonus_when_approved?: number | null;
  show_stopwatch?: boolean;
  limit_time?: number | null;
  allow_time_for_remaning_bonus?: boolean;
  equalize_mission_time_with_round_end_date?: boolean;
  display_score_ranking_type?: string;
  allow_multiple_tries?: boolean;
  attempts?: AttemptRule[];
  reopen_attempts_when_mission_structure_changed?: boolean;
  reopen_attempts_when_activity_content_changes?: boolean;
  enable_reprocessing_late_attempts?: boolean;
  /** name under which the back end returns `enable_reprocessing_late_attempts` */
  reprocessing_late_attempts?: boolean;
  randomize_activities?: boolean;
  total_of_activities?: number;
  question_group_rules?: {
    round_id?: number;
    question_group_id: number | string;
    total_of_activities: number;
  }[];
}

type RoundTab = 'general' | 'activities' | 'attempts' | 'scoring' | 'bond';
export type RoundElement = FormElement<RoundValues, RoundTab>;
