import type { AppThunk, StoreState } from '~/core/store/store';
import type { OpenRecord, SaveContext } from '../../editors/saveRecordOf';
import type { PartLoad } from '../../editors/useRecordLoads';
import type { ActivityValues } from '../activityValues';
import { isNewRow, type QuestionRow, rowsSentBy, withGivenIds } from './questionRows';
import { saveQuestions } from './saveQuestions';

/** Questions that are stored beside an activity rather than in it, and how its form holds them. */
export interface QuestionsBeside {
  kind: 'form' | 'minigame';
  part: PartLoad;
  /** the form's values with the stored questions */
  read: (activity: ActivityValues, state: StoreState) => ActivityValues;
  /** what is to be stored of the form's values; nothing when the questions are none of its business */
  rowsOf: (activity: ActivityValues) => QuestionRow[] | undefined;
  /** mends rows that were read from the form's values of what is stored, where these say something else than the service */
  asStored?: (rows: QuestionRow[], state: StoreState) => QuestionRow[];
}

/** An activity may name questions that were never stored, since a save has failed before them. */
const storedRowsOf = ({ rowsOf }: QuestionsBeside, stored: ActivityValues) =>
  (rowsOf(stored) ?? [])
    .filter(({ id }) => !isNewRow(id))
    .map((row) => ({ ...row, choices: row.choices?.filter(({ id }) => !isNewRow(id)) }));

/** Goes on with the ids that the service has given what a save has added before it failed. */
export const recogniseQuestions =
  (questions: QuestionsBeside) => (own: ActivityValues, stored: ActivityValues, open: OpenRecord) =>
    withGivenIds(own, rowsSentBy(open), storedRowsOf(questions, stored));

/** Brings the stored questions to what the form says; `stored` is the activity with them, unless it is a new one. */
export function saveQuestionsBeside(
  questions: QuestionsBeside,
  activity: ActivityValues,
  stored: ActivityValues | undefined,
  context: SaveContext,
): AppThunk<Promise<void>> {
  const { kind, rowsOf, asStored = (rows) => rows } = questions;
  const wanted = rowsOf(activity);
  if (!wanted) return async () => undefined;
  return saveQuestions({
    url: `/${context.customerId}/activities/${kind}/${activity.activity_id}/question`,
    kind,
    wanted,
    stored: stored ? asStored(storedRowsOf(questions, stored), context.state) : [],
    sent: rowsSentBy(context),
  });
}
