import { readDate } from '../dates';
import { asList, isTrue } from '../legacy';
import type { AppThunk } from '../store/store';
import { showAlert } from '../store/ui';
import { plainText, shorten } from '../texts';
import { fillPlaceholders } from '../translation/placeholders';
import { translateAsync } from '../translation/translate';
import type { RoundAnswerRequest } from './answers';
import { readChoice } from './answerText';
import type { RoundActivity, RoundPayload } from './payload';
import { activityAlternatives, findActivity } from './selectors';

/** What is said to answers that changed nothing, by the reason; the texts name the activities. */
const REASONS = {
  /** the same activity was answered before, such as in another tab */
  notFirst: 'vyx.ui.answernotfirst',
  /** the service does not show the activity as done: the try was over */
  tooLate: 'vyx.ui.answertoolate',
  /** the activity, its module or the try was deleted */
  gone: 'vyx.ui.answergone',
};

export interface Rejected {
  reason: keyof typeof REASONS;
  /** of the activity */
  name?: string;
  /** when the try ended for which it came too late, as epoch milliseconds */
  triedUntil?: number;
}

const NAME_LENGTH = 60;

/** Whether another answer than the given one is stored. The service need not tell which is. */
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

const nameOf = ({ title, question = '' }: Partial<RoundActivity>) =>
  shorten(title || plainText(question), NAME_LENGTH);

/** Tells people that they have answered an activity before. */
export const tellNotFirst = (activity: Partial<RoundActivity>) =>
  tellRejected([{ reason: 'notFirst', name: nameOf(activity) }]);

/** Reads from the module that came back whether a final answer counts. */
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

/** Tells people which of their answers do not count, and why. */
export const tellRejected =
  (rejected: Rejected[], onDismiss: (() => void) | null = null): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const texts: string[] = [];
    for (const [reason, key] of Object.entries(REASONS)) {
      const those = rejected.filter((answer) => answer.reason === reason);
      const activities = those.map(({ name }) => `“${name}”`).join(', ');
      if (those.length) texts.push(fillPlaceholders(await dispatch(translateAsync(key)), { activities }));
    }
    if (texts.length) dispatch(showAlert({ message: texts.join(' '), onDismiss }));
  };
