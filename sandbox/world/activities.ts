import type { ActivityCertificate } from '../../src/core/certificates/certificateActivity';
import type { FormQuestion } from '../../src/core/questionnaire/questionnaire';
import type { ActivityTypeId } from '../../src/data/activityTypeTable';
import { FILE_EXTENSIONS } from '../../src/data/fileExtensions';
import { nothingFound } from '../kit/refusal';
import type { Instance } from './instance';

type FileKind = keyof typeof FILE_EXTENSIONS;

interface Meeting {
  start_date: string;
  end_date: string;
  [field: string]: unknown;
}

/** A task in a module. Several modules may share an activity. */
export interface Activity {
  activity_id: number;
  activity_type: { activity_type_id: ActivityTypeId };
  title: string;
  /** Identifier in the company's other systems. */
  external_code?: string;
  /** Plain text or HTML. */
  statement: string;
  /** File name of the picture above the statement; empty for none. */
  image: string;
  /** Choices of a question, or the statements of a true-or-false activity. */
  alternatives: Alternative[];
  /** Questions of a questionnaire. */
  form_questions: FormQuestion[];
  allow_hint: boolean;
  /** Replaces `allow_hint` in activities without choices. */
  enable_hint?: boolean;
  hint: string;
  /** Lets learners hide some of the choices, namely those with `allow_hide`. */
  allow_eliminate_alternative: boolean;
  /** Feedback after a right answer, and after any other. */
  feedback_true: string;
  feedback_false: string;
  /** Each attempt offers only `total_of_alternatives` of the choices. */
  enable_alternative_pool?: boolean;
  total_of_alternatives?: number | null;
  /** Shows how others have voted in a survey. */
  display_search_indicators: boolean;
  /** Target of a link. */
  url: string;
  /** Address of a document, video, audio file or course page; for a game, the name of its page. */
  file: string | null;
  preview_in_player: boolean;
  display_comment: boolean;
  /** Kinds of file that learners may hand in; empty for any. */
  accepted_exts: FileKind[];
  /** Id of the meeting or of the provider's course, or the story of a simulation. */
  parameters: string;
  /** Start and end of a live class, in the service's time zone. */
  teams_activity?: Meeting;
  zoom_activity?: Meeting;
  /** Player options of videos and audio files. */
  display_controls: boolean;
  allow_playback_rate: boolean;
  auto_play: boolean;
  /** Visible comments: 1 those of the learner's groups, 2 the learner's own, 3 all. */
  comment_target_audience_id: 1 | 2 | 3;
  /** When people may comment: 1 always, 2 never, 3 after doing the activity. */
  comment_moment_answer_id: 1 | 2 | 3;
  /** Set for an activity that gives a certificate. */
  activity_certificate?: ActivityCertificate[];
  /** Other fields, which only some types of activity have. */
  [field: string]: unknown;
}

export interface Alternative {
  alternative_id: number;
  order: number;
  text: string;
  is_correct: boolean;
  allow_hide: boolean;
}

export const newActivity = (
  own: Partial<Activity> & Pick<Activity, 'activity_id' | 'activity_type'>,
): Activity => ({
  title: '',
  statement: '',
  image: '',
  alternatives: [],
  form_questions: [],
  allow_hint: false,
  hint: '',
  allow_eliminate_alternative: false,
  feedback_true: '',
  feedback_false: '',
  display_search_indicators: false,
  url: '',
  file: '',
  preview_in_player: false,
  display_comment: true,
  comment_target_audience_id: 3,
  accepted_exts: [],
  display_controls: true,
  allow_playback_rate: true,
  auto_play: false,
  parameters: '',
  comment_moment_answer_id: 1,
  ...own,
});

/** File extensions that a learner may hand in; empty for any file. */
export const extensionsFor = ({ accepted_exts }: Activity) =>
  accepted_exts.flatMap((kind) => FILE_EXTENSIONS[kind].extensions);

export function findActivity({ activities }: Pick<Instance, 'activities'>, id: number | string): Activity {
  const activity = activities.find(({ activity_id }) => String(activity_id) === String(id));
  if (!activity) throw nothingFound();
  return activity;
}
