import type { ActivityCertificate } from '../../src/core/certificates/certificateActivity';
import type { ActivityTypeId } from '../../src/data/activityTypeTable';
import { FILE_EXTENSIONS } from '../../src/data/fileExtensions';
import type { FormQuestion } from '../../src/player/players/form/questionnaire';
import { nothingFound } from '../kit/refusal';
import type { Instance } from './instance';

type FileKind = keyof typeof FILE_EXTENSIONS;

interface Meeting {
  start_date: string;
  end_date: string;
  [field: string]: unknown;
}

/** One thing to do in a module. It is kept once and may stand in several modules. */
export interface Activity {
  activity_id: number;
  activity_type: { activity_type_id: ActivityTypeId };
  title: string;
  /** as other systems of the company know it */
  external_code?: string;
  /** text, perhaps with markup */
  statement: string;
  /** file name of the picture above it, empty for none */
  image: string;
  /** choices of a question; for true or false, its statements */
  alternatives: Alternative[];
  /** what a questionnaire asks */
  form_questions: FormQuestion[];
  allow_hint: boolean;
  /** the same where there is nothing to choose */
  enable_hint?: boolean;
  hint: string;
  /** offers to take away the choices that may be hidden */
  allow_eliminate_alternative: boolean;
  /** what is said after a right and after any other answer */
  feedback_true: string;
  feedback_false: string;
  /** each try is offered only so many of the choices */
  enable_alternative_pool?: boolean;
  total_of_alternatives?: number | null;
  /** surveys: how the others have voted */
  display_search_indicators: boolean;
  /** where a link leads */
  url: string;
  /** address of a document, a film, a sound or a course's page; of a game, the name of its page */
  file: string | null;
  preview_in_player: boolean;
  display_comment: boolean;
  /** what a task may be answered with, as kinds of file; empty for any */
  accepted_exts: FileKind[];
  /** the meeting or the provider's course that it leads to, or the story of a simulation */
  parameters: string;
  /** when a class is, in the service's own time */
  teams_activity?: Meeting;
  zoom_activity?: Meeting;
  /** films and sounds: what the learner may do with them, and whether they start by themselves */
  display_controls: boolean;
  allow_playback_rate: boolean;
  auto_play: boolean;
  /** whose comments people see: 1 those of their groups, 2 their own, 3 all */
  comment_target_audience_id: 1 | 2 | 3;
  /** when people may comment: 1 always, 2 never, 3 once they have done it */
  comment_moment_answer_id: 1 | 2 | 3;
  /** what it gives, for an activity that gives a certificate */
  activity_certificate?: ActivityCertificate[];
  /** what only its own type has */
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

/** What a task may be answered with, as extensions; none for any file. */
export const extensionsFor = ({ accepted_exts }: Activity) =>
  accepted_exts.flatMap((kind) => FILE_EXTENSIONS[kind].extensions);

export function findActivity({ activities }: Pick<Instance, 'activities'>, id: number | string): Activity {
  const activity = activities.find(({ activity_id }) => String(activity_id) === String(id));
  if (!activity) throw nothingFound();
  return activity;
}
