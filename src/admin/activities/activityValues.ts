import type { FormElement } from '../form/elements';

/** A choice of a question, or a statement to judge. */
export interface AlternativeValues {
  alternative_id?: number;
  order?: number | null;
  text?: string;
  is_correct?: boolean;
  /** a learner may have it taken away */
  allow_hide?: boolean;
}

/**
 * What an editor of activities works on; its type decides which of the fields it has. Whatever else an activity was
 * loaded with travels back with it.
 */
export interface ActivityValues {
  activity_id?: number;
  title: string;
  statement?: string | null;
  /** in minutes */
  workload?: number | null;
  /** file name of its picture */
  image?: string | null;
  order?: number | null;
  external_code?: string | null;
  skill_id?: number | null;
  /** how the service tells of the same */
  skills_activities?: { skill_id?: number; skills?: { skill_id: number } }[];
  reopen_attempts?: boolean;
  display_comment?: boolean;
  comment_target_audience_id?: number;
  comment_moment_answer_id?: number;
  round_id?: number;
  track_id?: number;

  alternatives?: AlternativeValues[];
  enable_alternative_pool?: boolean;
  total_of_alternatives?: number | null;
  allow_eliminate_alternative?: boolean;
  allow_hint?: boolean;
  hint?: string | null;
  feedback_true?: string | null;
  feedback_false?: string | null;
  display_search_indicators?: boolean;
  url?: string;
  video_id?: string;
  /** address of a stored film, sound or document; of a game, the name of its page */
  file?: string | null;
}

export type ActivityTab = 'basic' | 'advanced' | 'comments' | 'modules';
export type ActivityElement = FormElement<ActivityValues, ActivityTab>;
