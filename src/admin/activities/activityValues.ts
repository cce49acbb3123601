import type { ActivityCertificate } from '~/core/certificates/certificateActivity';
import type { FormQuestion } from '~/core/questionnaire/questionnaire';
import type { FormElement } from '../kit/form/elements';
import type { RowId } from './questions/questionRows';
import type { GameValues } from './types/minigame/gameValues';

/** An option of a question, or a statement to judge as true or false. */
export interface AlternativeValues {
  alternative_id?: number;
  order?: number | null;
  text?: string;
  is_correct?: boolean;
  /** whether learners who ask for help may have this option removed */
  allow_hide?: boolean;
}

/**
 * An online class in an external meeting service. Further fields of the stored class are kept, and sent back
 * on a save.
 */
export interface MeetingValues {
  /** in the service's time zone, such as "31/12/2026 23:59" */
  start_date?: string;
  end_date?: string;
  /** id of the company's account that hosts the class */
  user_zoom_id?: number | null;
  user_teams_id?: number | null;
  name?: string;
  description?: string;
}

export interface QuestionValues {
  form_question_id: RowId;
  order: number;
  question: string;
  required: boolean;
  type_answer: FormQuestion['type_answer'];
  /** label of a scale, which runs from `start_value` to `end_value` */
  statement?: string | null;
  start_value?: number | null;
  end_value?: number | null;
  form_choices: { form_choice_id: RowId; order: number; choice: string; is_correct: boolean }[];
}

/**
 * The form values of all activity types; each type uses some of the fields. Other fields of the stored
 * activity are sent back unchanged.
 */
export interface ActivityValues extends Partial<Omit<ActivityCertificate, 'activity_id'>> {
  activity_id?: number;
  title: string;
  statement?: string | null;
  /** in minutes */
  workload?: number | null;
  /** file name of the picture */
  image?: string | null;
  order?: number | null;
  external_code?: string | null;
  skill_id?: number | null;
  /** the skill as the service stores it; the form uses `skill_id` */
  skills_activities?: { skill_id?: number | null; skills?: { skill_id: number } }[];
  reopen_attempts?: boolean;
  display_comment?: boolean;
  comment_target_audience_id?: number;
  comment_moment_answer_id?: number;
  round_id?: number;
  track_id?: number;

  /** questions of a questionnaire, which are stored separately */
  questions?: QuestionValues[];

  alternatives?: AlternativeValues[] | null;
  enable_alternative_pool?: boolean;
  total_of_alternatives?: number | null;
  allow_eliminate_alternative?: boolean;
  allow_hint?: boolean;
  hint?: string | null;
  feedback_true?: string | null;
  feedback_false?: string | null;
  display_search_indicators?: boolean;
  url?: string;
  /** for a provider's course, an address that replaces the course's usual one */
  link?: string | null;
  video_id?: string;
  /** address of a video, audio file or document; for a game, the name of its page */
  file?: string | null;
  /** address of a course's package; `file` is then the page that plays the course */
  full_file_name?: string | null;
  /**
   * for a course from the authoring tool, its id there; for an interactive story, its content as URL-encoded
   * JSON
   */
  parameters?: string;
  /** tells the service to convert the file again */
  file_changed_in_s3?: boolean;
  display_controls?: boolean;
  auto_play?: boolean;
  allow_playback_rate?: boolean;
  block_pdf_download?: boolean;
  preview_in_player?: boolean;
  enable_hint?: boolean;
  /** form only: whether a document is linked or uploaded, with an address for each case */
  type?: 'url' | 'upload';
  file_url?: string | null;
  file_upload?: string | null;
  /** true gives points at once, without a corrector */
  automatic?: boolean;
  accepted_exts?: string[];
  display_type_id?: 'total' | 'parcial' | 'restrita';
  zoom_activity?: MeetingValues | null;
  teams_activity?: MeetingValues | null;
  /** the certificate as the service stores it, in a list of one; the form edits its fields directly */
  activity_certificate?: Partial<ActivityCertificate>[];
  /** id of the template that the activity was created from */
  template_id?: string | null;
  minigame_id?: string;

  /** Id of the module that holds only this activity. The fields from here on are stored in that module. */
  module_id?: number;
  module_name?: string;
  module_code?: string | null;
  start_date?: string;
  end_date?: string;
  points?: number | null;
  allow_partial_score?: boolean;
  /** learners may exceed their goal */
  overcome_goal?: boolean;
  number_of_acknowledgements_sent?: number | null;
  points_per_acknowledgement_sent?: number | null;
  coins_per_acknowledgement_sent?: number | null;
  points_per_acknowledgement_received?: number | null;
  coins_per_acknowledgement_received?: number | null;
  round_acknowledgement_type_id?: 'automatically' | 'moderated' | '';
  /** the people to whom learners may write */
  target_audience_id?: 'competition' | 'group' | '';
  /** highest rating that learners can give a colleague */
  scale?: number | null;
  /** form only: parameters of a game, including its questions, which are stored separately */
  game?: GameValues;
}

export type ActivityTab =
  'basic' | 'scenes' | 'game' | 'parameters' | 'preview' | 'advanced' | 'comments' | 'modules';
export type ActivityElement = FormElement<ActivityValues, ActivityTab>;
