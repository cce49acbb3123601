import { asList, isTrue } from '../legacy';
import type { AppThunk } from '../store/store';
import { showAlert } from '../store/ui';
import { plainText, shorten } from '../texts/texts';
import { readDate } from '../time/dates';
import { fillPlaceholders } from '../translation/placeholders';
import { translateAsync } from '../translation/translate';
import type { RoundAnswerRequest } from './answers';
import { readChoice } from './answerText';
import type { RoundActivity, RoundPayload } from './payload';
import { activityAlternatives, findActivity } from './selectors';

/** Messages for answers that do not count, by reason. Their texts name the activities. */
const REASONS = {
  /** the activity was answered before, such as in another tab */
  notFirst: 'vyx.ui.answernotfirst',
  /** the attempt was over: the service does not show the activity as done */
  tooLate: 'vyx.ui.answertoolate',
  /** the activity, its module or the attempt was deleted */
  gone: 'vyx.ui.answergone',
  /** a question was deleted; the questionnaire's other answers count */
  questionGone: 'vyx.ui.questiongone',
};

export interface Rejected {
  reason: keyof typeof REASONS;
  /** name of the activity */
  name?: string;
  /** the text that the learner has typed, for them to copy */
  typed?: string;
  /** end of the attempt, as epoch milliseconds, for an answer that came too late */
  triedUntil?: number;
}

const NAME_LENGTH = 60;

/**
 * Whether the service has stored a different answer. False if the reply does not say which answer is stored.
 */
function hasOtherAnswer(activity: Partial<RoundActivity>, given = ''): boolean {
  const alternatives = activityAlternatives(activity);
  if (alternatives.some(({ answer }) => isTrue(answer))) {
    const choice = readChoice(given);
    return alternatives.some(
      ({ alternativeId, answer }) => isTrue(answer) !== isTrue(choice.get(alternativeId)),
    );
  }
  const stored = plainText(activity.answer ?? '');
  const isSame = stored === plainText(given) || Number(stored) === Number(given);
  return alternatives.length === 0 && stored !== '' && !isSame;
}

export const nameOf = ({ title, question = '' }: Partial<RoundActivity>) =>
  shorten(title || plainText(question), NAME_LENGTH);

/** Reads from the service's reply whether a final answer counts. Undefined: it does. */
export function rejectionOf(
  { activityId, xmlData }: Pick<RoundAnswerRequest, 'activityId' | 'xmlData'>,
  { ROOT }: RoundPayload,
): Rejected | undefined {
  const activity = findActivity(asList(ROOT?.ROUND?.ACTIVITY), activityId);
  const name = nameOf(activity);
  if (!isTrue(activity.isDone)) {
    return { reason: 'tooLate', name, triedUntil: readDate(ROOT?.ROUND?.completionDate ?? '').getTime() };
  }
  if (hasOtherAnswer(activity, xmlData)) return { reason: 'notFirst', name };
}

export const tellRejected =
  (rejected: Rejected[], onDismiss: (() => void) | null = null): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const texts: string[] = [];
    for (const [reason, key] of Object.entries(REASONS)) {
      const those = rejected.filter((answer) => answer.reason === reason);
      const activities = those.map(({ name }) => `“${name}”`).join(', ');
      if (those.length) texts.push(fillPlaceholders(await dispatch(translateAsync(key)), { activities }));
    }
    const typed = rejected.flatMap((answer) => answer.typed || []).join('\n\n');
    if (texts.length) dispatch(showAlert({ message: texts.join(' '), typed, onDismiss }));
  };
