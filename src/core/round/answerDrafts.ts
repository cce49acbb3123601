import { isPlainObject, isString } from 'es-toolkit';
import { readDeviceRecords, writeDeviceRecords } from '../device/deviceRecords';
import type { RoundAnswerRequest } from './answers';

type Place = Pick<RoundAnswerRequest, 'customerId' | 'userId' | 'attemptId' | 'activityId'>;

const STORAGE_KEY = 'answerDrafts';
/** Drafts stay behind when an attempt ends before they are sent, so the oldest ones are dropped. */
const MOST_KEPT = 50;

const keyOf = ({ customerId, userId, attemptId, activityId }: Place) =>
  [customerId, userId, attemptId, activityId].join('_');

/** An answer that the learner has entered but not sent, in the format of the activity's player. */
export const readAnswerDraft = <Entered>(place: Place): Entered | undefined =>
  readDeviceRecords<Entered>(STORAGE_KEY)[keyOf(place)];

/**
 * The texts among what the learner has entered in an activity. Choices, of which some activities keep lists, are
 * no texts.
 */
export function typedIn(entered: unknown): string {
  const entries = isPlainObject(entered) ? Object.values(entered) : [entered];
  return entries.filter(isString).join('\n\n');
}

/**
 * Keeps a draft on the device, because phones may end an application in the background. Undefined deletes the
 * draft.
 */
export function keepAnswerDraft(place: Place, entered: unknown) {
  const key = keyOf(place);
  const others = Object.entries(readDeviceRecords(STORAGE_KEY)).filter(([other]) => other !== key);
  const all = entered === undefined ? others : [...others, [key, entered]];
  try {
    writeDeviceRecords(STORAGE_KEY, Object.fromEntries(all.slice(-MOST_KEPT)));
  } catch (error) {
    // If the device has no room left, only this copy is lost: the page still shows the draft.
    console.error(error);
  }
}
