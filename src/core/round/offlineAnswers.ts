import { readDeviceRecords, writeDeviceRecords } from '../device/deviceRecords';
import { sameId } from '../legacy';
import { changeSignal } from '../store/changeSignal';
import { runningTime } from '../time/runningTime';
import { keepAnswerDraft } from './answerDrafts';
import type { RoundAnswerRequest } from './answers';
import { isServiceTimeKnown, serviceTime } from './serviceTime';

export const OFFLINE_ANSWERS_KEY = 'answer';

/** An answer that could not be sent yet. The device holds its only copy. */
export interface OfflineAnswer extends RoundAnswerRequest {
  offline: true;
  /** epoch milliseconds */
  answeredAt: number;
  /** true if the answer's time is the service's, false if this device's clock has dated the answer */
  isServiceTime?: boolean;
  /** true after a failed request; false if the answer was kept because the device is offline */
  hasFailed?: boolean;
}

export type Owner = Pick<RoundAnswerRequest, 'customerId' | 'userId'>;
type Place = Pick<RoundAnswerRequest, 'attemptId' | 'activityId'>;

const keyOf = ({ attemptId, activityId }: Place) => `${attemptId}_${activityId}`;

const { subscribe, tell: tellListeners } = changeSignal();
/** Calls a listener whenever an answer has been kept or forgotten. */
export const subscribeToOfflineAnswers = subscribe;

/** Answers for which the device had no room. They are lost when the page closes. */
const held = new Map<string, OfflineAnswer>();

const onDevice = () => readDeviceRecords<OfflineAnswer>(OFFLINE_ANSWERS_KEY);
const readAnswers = () => ({ ...onDevice(), ...Object.fromEntries(held) });

/** Returns all stored answers as one text, so that React notices each change. */
export const offlineAnswersText = () => JSON.stringify(readAnswers());

/** Adds the time of day to an answer that was given at `givenAt`. */
export function dateAnswer(request: RoundAnswerRequest, givenAt = runningTime()): OfflineAnswer {
  const isServiceTime = isServiceTimeKnown();
  const now = isServiceTime ? serviceTime().getTime() : Date.now();
  return { ...request, offline: true, answeredAt: Math.round(now + givenAt - runningTime()), isServiceTime };
}

/**
 * Stores an answer in place of an earlier one to the same activity. Returns false if the device has no room,
 * so that only the page keeps the answer.
 */
export function saveOfflineAnswer(answer: OfflineAnswer): boolean {
  const key = keyOf(answer);
  held.delete(key);
  try {
    writeDeviceRecords(OFFLINE_ANSWERS_KEY, { ...onDevice(), [key]: answer });
  } catch (error) {
    console.error('Não foi possível salvar sua resposta offline', error);
    held.set(key, answer);
  }
  tellListeners();
  return !held.has(key);
}

export const findOfflineAnswer = (place: Place): OfflineAnswer | undefined => readAnswers()[keyOf(place)];

/**
 * The answers of this person at this company that the device keeps, except `open`. Several people may use a
 * device.
 */
export const listOfflineAnswers = (owner: Owner, open?: Place): OfflineAnswer[] =>
  Object.values(readAnswers()).filter(
    (answer) =>
      sameId(answer.customerId, owner.customerId) &&
      sameId(answer.userId, owner.userId) &&
      !(open && keyOf(answer) === keyOf(open)),
  );

export const hasOfflineAnswers = (owner: Owner, open?: Place) => listOfflineAnswers(owner, open).length > 0;

export function removeOfflineAnswer(place: Place, tell = tellListeners) {
  const key = keyOf(place);
  const { [key]: removed, ...others } = onDevice();
  if (!held.delete(key) && !removed) return;
  writeDeviceRecords(OFFLINE_ANSWERS_KEY, others);
  tell();
}

/**
 * Removes an answer and its draft from the device. Listeners are told after the service's reply has reached
 * the store, because the player would otherwise briefly reopen the activity.
 */
export function forgetAnswer(answer: RoundAnswerRequest) {
  removeOfflineAnswer(answer, () => setTimeout(tellListeners));
  keepAnswerDraft(answer, undefined);
}

export function clearOfflineAnswers(owner: Owner, open?: Place) {
  for (const answer of listOfflineAnswers(owner, open)) removeOfflineAnswer(answer);
}
