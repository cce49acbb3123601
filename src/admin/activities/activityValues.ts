import type { ActivityCertificate } from '~/core/certificates/certificateActivity';
import type { FormQuestion } from '~/player/players/form/questionnaire';
import type { FormElement } from '../form/elements';
import type { RowId } from './questions/questionRows';
import type { GameValues } from './types/minigame/gameValues';

/** A choice of a question, or a statement to judge. */
export interface AlternativeValues {
  alternative_id?: number;
  order?: number | null;
  text?: string;
  is_correct?: boolean;
  /** a learner may have it taken away */
  allow_hide?: boolean;
}

/** A class in an outside meeting service, with the service's own fields, which travel back. */
export interface MeetingValues {
  /** as "31/12/2026 23:59", in the service's time */
  start_date?: string;
  end_date?: string;
  /** the company's account that holds it */
  user_zoom_id?: number | null;
  user_teams_id?: number | null;
  name?: string;
  description?: string;
}

/** A question of a questionnaire. */
export interface QuestionValues {
  form_question_id: RowId;
  order: number;
  question: string;
  required: boolean;
  type_answer: FormQuestion['type_answer'];
  /** explains a scale, which runs from one value to the other */
  statement?: string | null;
  start_value?: number | null;
  end_value?: number | null;
  form_choices: { form_choice_id: RowId; order: number; choice: string; is_correct: boolean }[];
}

/**
 * What an editor of activities works on; its type decides which of the fields it has. Whatever else an activity was
 * loaded with travels back with it.
 */
export interface ActivityValues extends Partial<Omit<ActivityCertificate, 'activity_id'>> {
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
  skills_activities?: { skill_id?: number | null; skills?: { skill_id: number } }[];
  reopen_attempts?: boolean;
  display_comment?: boolean;
  comment_target_audience_id?: number;
  comment_moment_answer_id?: number;
  round_id?: number;
  track_id?: number;

  /** of a questionnaire; they are stored beside it */
  questions?: QuestionValues[];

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
  /** of a provider's course, another address that it was given */
  link?: string | null;
  video_id?: string;
  /** address of a film, a sound or a document; of a game, the name of its page */
  file?: string | null;
  /** address of a course's package; `file` is then the page that plays it */
  full_file_name?: string | null;
  /** of a course in the authoring tool, its id there; of a story, all of it as URL-encoded JSON */
  parameters?: string;
  /** has the service make anew what it has made of the file before */
  file_changed_in_s3?: boolean;
  display_controls?: boolean;
  auto_play?: boolean;
  allow_playback_rate?: boolean;
  block_pdf_download?: boolean;
  preview_in_player?: boolean;
  enable_hint?: boolean;
  /** of a document, whether it lies elsewhere or here, and its address in either case; the form's own */
  type?: 'url' | 'upload';
  file_url?: string | null;
  file_upload?: string | null;
  /** what is handed in counts at once, without a corrector */
  automatic?: boolean;
  accepted_exts?: string[];
  display_type_id?: 'total' | 'parcial' | 'restrita';
  zoom_activity?: MeetingValues;
  teams_activity?: MeetingValues;
  /** what it gives, as one element; the form edits its fields beside it */
  activity_certificate?: Partial<ActivityCertificate>[];
  /** the ready-made activity that it was begun from */
  template_id?: string | null;
  minigame_id?: string;

  /** The module that an activity has to itself, once it stands in one. What follows here is stored with that module. */
  module_id?: number;
  module_name?: string;
  module_code?: string | null;
  start_date?: string;
  end_date?: string;
  points?: number | null;
  allow_partial_score?: boolean;
  /** learners may go beyond their goal */
  overcome_goal?: boolean;
  number_of_acknowledgements_sent?: number | null;
  points_per_acknowledgement_sent?: number | null;
  coins_per_acknowledgement_sent?: number | null;
  points_per_acknowledgement_received?: number | null;
  coins_per_acknowledgement_received?: number | null;
  round_acknowledgement_type_id?: 'automatically' | 'moderated' | '';
  /** to whom learners may write */
  target_audience_id?: 'competition' | 'group' | '';
  /** the highest mark of a feedback */
  scale?: number | null;
  /** what a game is told, with the questions that are stored beside it; the form's own */
  game?: GameValues;
}

export type ActivityTab =
  'basic' | 'scenes' | 'game' | 'parameters' | 'preview' | 'advanced' | 'comments' | 'modules';
export type ActivityElement = FormElement<ActivityValues, ActivityTab>;
