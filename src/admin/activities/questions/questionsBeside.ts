import type { StoreState } from '~/core/store/store';
import type { OpenRecord, SaveContext } from '../../editors/saveRecordOf';
import type { PartLoad } from '../../editors/useRecordLoads';
import type { ActivityValues } from '../activityValues';
import { type QuestionRow, rowsSentBy, withGivenIds } from './questionRows';
import { saveQuestions } from './saveQuestions';

/** Questions that are stored beside an activity rather than in it, and how its form holds them. */
export interface QuestionsBeside {
  kind: 'form' | 'minigame';
  part: PartLoad;
  /** the form's values with the stored questions */
  read: (activity: ActivityValues, state: StoreState) => ActivityValues;
  /** what is to be stored of the form's values */
  rowsOf: (activity: ActivityValues) => QuestionRow[];
}

/** Goes on with the ids that the service has given what a save has added before it failed. */
export const recogniseQuestions =
  ({ rowsOf }: QuestionsBeside) =>
  (own: ActivityValues, stored: ActivityValues, open: OpenRecord) =>
    withGivenIds(own, rowsSentBy(open), rowsOf(stored));

/** Brings the stored questions to what the form says; `stored` is the activity with them, unless it is a new one. */
export const saveQuestionsBeside = (
  { kind, rowsOf }: QuestionsBeside,
  activity: ActivityValues,
  stored: ActivityValues | undefined,
  context: SaveContext,
) =>
  saveQuestions({
    url: `/${context.customerId}/activities/${kind}/${activity.activity_id}/question`,
    kind,
    wanted: rowsOf(activity),
    stored: stored ? rowsOf(stored) : [],
    sent: rowsSentBy(context),
  });
