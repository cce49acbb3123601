import { readDeviceRecords, writeDeviceRecords } from '../deviceRecords';
import { sameId } from '../legacy';
import { runningTime } from '../runningTime';
import { keepAnswerDraft } from './answerDrafts';
import type { RoundAnswerRequest } from './answers';
import { isServiceTimeKnown, serviceTime } from './serviceTime';

export const OFFLINE_ANSWERS_KEY = 'answer';

/** An answer that could not be sent yet. This is its only copy, and its newest state. */
export interface OfflineAnswer extends RoundAnswerRequest {
  offline: true;
  /** epoch milliseconds */
  answeredAt: number;
  /** `answeredAt` is the service's time; otherwise this device's clock has dated the answer */
  isServiceTime?: boolean;
  /** it was not taken, rather than kept for later: its learner has yet to go on from there */
  hasFailed?: boolean;
}

export type Owner = Pick<RoundAnswerRequest, 'customerId' | 'userId'>;
type Place = Pick<RoundAnswerRequest, 'attemptId' | 'activityId'>;

const keyOf = ({ attemptId, activityId }: Place) => `${attemptId}_${activityId}`;

const listeners = new Set<() => void>();
const tellListeners = () => {
  for (const tell of listeners) tell();
};

/** Calls back whenever an answer has been kept or forgotten. */
export function subscribeToOfflineAnswers(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Answers for which the device has no room; they last as long as the page. */
const held = new Map<string, OfflineAnswer>();

const onDevice = () => readDeviceRecords<OfflineAnswer>(OFFLINE_ANSWERS_KEY);
const readAnswers = () => ({ ...onDevice(), ...Object.fromEntries(held) });

/** All of them as text: another text whenever the answers are others. */
export const offlineAnswersText = () => JSON.stringify(readAnswers());

/** A request with the date of its answer, which was given at a moment of the time that runs. */
export function dateAnswer(request: RoundAnswerRequest, givenAt = runningTime()): OfflineAnswer {
  const isServiceTime = isServiceTimeKnown();
  const now = isServiceTime ? serviceTime().getTime() : Date.now();
  return { ...request, offline: true, answeredAt: Math.round(now + givenAt - runningTime()), isServiceTime };
}

/** Keeps an answer, in place of an earlier one to the same activity of the same attempt. False: only the page has room. */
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

/** The answer to an activity of an attempt that waits here. */
export const findOfflineAnswer = (place: Place): OfflineAnswer | undefined => readAnswers()[keyOf(place)];

/**
 * The answers that this person gave at this company; others may have used the device too. One that the learner still has
 * before them can be left out.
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
 * Forgets an answer on which the service has decided, with what its learner had entered. The player hears of it once the
 * store has the service's reply: before that, the activity would be open again for a moment, and take the learner back.
 */
export function forgetAnswer(answer: RoundAnswerRequest) {
  removeOfflineAnswer(answer, () => setTimeout(tellListeners));
  keepAnswerDraft(answer, undefined);
}

export function clearOfflineAnswers(owner: Owner, open?: Place) {
  for (const answer of listOfflineAnswers(owner, open)) removeOfflineAnswer(answer);
}
