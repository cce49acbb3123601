import { readDeviceRecords, writeDeviceRecords } from '../deviceRecords';
import type { RoundAnswerRequest } from './answers';

type Place = Pick<RoundAnswerRequest, 'customerId' | 'userId' | 'attemptId' | 'activityId'>;

const STORAGE_KEY = 'answerDrafts';
/** Some tries end without an answer to everything that was begun in them. */
const MOST_KEPT = 50;

const keyOf = ({ customerId, userId, attemptId, activityId }: Place) =>
  [customerId, userId, attemptId, activityId].join('_');

/** What a learner has entered as an answer in this try and not sent yet, in the form that its player gave it. */
export const readAnswerDraft = <Entered>(place: Place): Entered | undefined =>
  readDeviceRecords<Entered>(STORAGE_KEY)[keyOf(place)];

/** Keeps it on the device, which may end an application that is out of sight. Undefined takes it away. */
export function keepAnswerDraft(place: Place, entered: unknown) {
  const key = keyOf(place);
  const others = Object.entries(readDeviceRecords(STORAGE_KEY)).filter(([other]) => other !== key);
  const all = entered === undefined ? others : [...others, [key, entered]];
  try {
    writeDeviceRecords(STORAGE_KEY, Object.fromEntries(all.slice(-MOST_KEPT)));
  } catch (error) {
    // The device has no room left; the page still shows it.
    console.error(error);
  }
}
