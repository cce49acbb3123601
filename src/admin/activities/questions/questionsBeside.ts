import type { AppThunk, StoreState } from '~/core/store/store';
import type { OpenRecord, SaveContext } from '../../kit/editors/saveRecordOf';
import type { PartLoad } from '../../kit/editors/useRecordLoads';
import type { ActivityValues } from '../activityValues';
import { isNewRow, type QuestionRow, rowsSentBy, withGivenIds } from './questionRows';
import { saveQuestions } from './saveQuestions';

/** How a form reads and saves questions that are stored separately from the activity. */
export interface QuestionsBeside {
  kind: 'form' | 'minigame';
  part: PartLoad;
  /** adds the stored questions to the form's values */
  read: (activity: ActivityValues, state: StoreState) => ActivityValues;
  /** the questions to store; undefined if the form does not edit them */
  rowsOf: (activity: ActivityValues) => QuestionRow[] | undefined;
  /**
   * undoes the form's corrections to the stored questions, so that a save finds all differences from what the
   * service has
   */
  asStored?: (rows: QuestionRow[], state: StoreState) => QuestionRow[];
}

/**
 * Leaves out questions with a temporary id: an activity may contain them after a save that failed before they
 * were stored.
 */
const storedRowsOf = ({ rowsOf }: QuestionsBeside, stored: ActivityValues) =>
  (rowsOf(stored) ?? [])
    .filter(({ id }) => !isNewRow(id))
    .map((row) => ({ ...row, choices: row.choices?.filter(({ id }) => !isNewRow(id)) }));

/** Replaces temporary ids of questions that an earlier, failed save has stored. */
export const recogniseQuestions =
  (questions: QuestionsBeside) => (own: ActivityValues, stored: ActivityValues, open: OpenRecord) =>
    withGivenIds(own, rowsSentBy(open), storedRowsOf(questions, stored));

/**
 * Saves the changes to the questions. `stored` is the activity with its stored questions, or undefined for a
 * new one.
 */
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
