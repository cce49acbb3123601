import { isPlainObject, isString } from 'es-toolkit';
import { deviceRecords } from '../device/deviceRecords';
import type { RoundAnswerRequest } from './answers';

type Place = Pick<RoundAnswerRequest, 'customerId' | 'userId' | 'attemptId' | 'activityId'>;

const DRAFTS = deviceRecords<unknown>('answerDrafts');
/**
 * The oldest drafts are dropped, because those of ended attempts stay behind. A long test has up to a hundred
 * questions, and learners may answer all of them before they confirm the first.
 */
const MOST_KEPT = 200;

const keyOf = ({ customerId, userId, attemptId, activityId }: Place) =>
  [customerId, userId, attemptId, activityId].join('_');

/** An answer that the learner has entered but not sent, in the format of the activity's player. */
export const readAnswerDraft = <Entered>(place: Place) => DRAFTS.read()[keyOf(place)] as Entered | undefined;

/** Calls a listener whenever another tab has changed drafts. */
export const subscribeToDrafts = DRAFTS.onOtherTab;

/**
 * The texts among what the learner has entered in an activity. Choices, of which some activities keep
 * lists, are no texts.
 */
export function typedIn(entered: unknown): string {
  const entries = isPlainObject(entered) ? Object.values(entered) : [entered];
  return entries.filter(isString).filter(Boolean).join('\n\n');
}

/**
 * Keeps a draft on the device, because phones may end an application in the background. Undefined deletes the
 * draft.
 */
export function keepAnswerDraft(place: Place, entered: unknown) {
  if (entered === undefined) return DRAFTS.remove(keyOf(place));
  DRAFTS.write(keyOf(place), entered);
  const [oldest = '', ...others] = Object.keys(DRAFTS.read());
  if (others.length >= MOST_KEPT) DRAFTS.remove(oldest);
}
