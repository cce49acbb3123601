import { omit } from 'es-toolkit';
import { readDeviceRecords, writeDeviceRecords } from '../device/deviceRecords';
import { isDeviceStorage } from '../device/storage';
import { sameId } from '../legacy';
import { changeSignal } from '../store/changeSignal';
import { runningTime } from '../time/runningTime';
import { keepAnswerDraft } from './answerDrafts';
import type { RoundAnswerRequest } from './answers';
import { isServiceTimeKnown, serviceTime } from './serviceTime';

const OFFLINE_ANSWERS_KEY = 'answer';

/** An answer that could not be sent yet. The device holds its only copy. */
export interface OfflineAnswer extends RoundAnswerRequest {
  offline: true;
  /** epoch milliseconds */
  answeredAt: number;
  /** true if the answer's time is the service's, false if this device's clock has dated the answer */
  isServiceTime?: boolean;
  /** true after a failed request; false if the answer was kept because the device is offline */
  hasFailed?: boolean;
  /** true while the first request with this answer runs; stays true if the page closes meanwhile */
  isBeingSent?: boolean;
}

export type Owner = Pick<RoundAnswerRequest, 'customerId' | 'userId'>;
export type Place = Pick<RoundAnswerRequest, 'attemptId' | 'activityId'>;

const keyOf = ({ attemptId, activityId }: Place) => `${attemptId}_${activityId}`;

const { subscribe, tell: tellListeners } = changeSignal();
/** Calls a listener whenever an answer has been kept or forgotten. */
export const subscribeToOfflineAnswers = subscribe;

/** Answers for which the device had no room. They are lost when the page closes. */
const held = new Map<string, OfflineAnswer>();

const onDevice = () => readDeviceRecords<OfflineAnswer>(OFFLINE_ANSWERS_KEY);

/**
 * Answers that this page is sending for the first time. The device keeps them in case the page closes. The
 * page itself lists them only after a failure.
 */
const firstTries = new Set<string>();
const readAnswers = (): Record<string, OfflineAnswer> =>
  omit({ ...onDevice(), ...Object.fromEntries(held) }, [...firstTries]);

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
  firstTries.delete(key);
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
 * The answers of this person at this company that the device keeps, except those at `others`. Several people
 * may use a device.
 */
export const listOfflineAnswers = (owner: Owner, others: Place[] = []): OfflineAnswer[] =>
  Object.values(readAnswers()).filter(
    (answer) =>
      sameId(answer.customerId, owner.customerId) &&
      sameId(answer.userId, owner.userId) &&
      !others.some((other) => keyOf(other) === keyOf(answer)),
  );

export const hasOfflineAnswers = (owner: Owner, others?: Place[]) =>
  listOfflineAnswers(owner, others).length > 0;

export function removeOfflineAnswer(place: Place, tell = tellListeners) {
  const key = keyOf(place);
  const { [key]: removed, ...others } = onDevice();
  firstTries.delete(key);
  if (!held.delete(key) && !removed) return;
  writeDeviceRecords(OFFLINE_ANSWERS_KEY, others);
  tell();
}

/**
 * Removes an answer from the device, and its draft if the answer counts. Listeners are told after the
 * service's reply has reached the store, because the player would otherwise briefly reopen the activity.
 */
export function forgetAnswer(answer: RoundAnswerRequest, { counts = true } = {}) {
  removeOfflineAnswer(answer, () => setTimeout(tellListeners));
  if (counts) keepAnswerDraft(answer, undefined);
}

export function clearOfflineAnswers(owner: Owner, others?: Place[]) {
  for (const answer of listOfflineAnswers(owner, others)) removeOfflineAnswer(answer);
}

const hasLocks = () => isDeviceStorage() && navigator.locks !== undefined;
const lockOf = (place: Place) => `answer ${keyOf(place)}`;

/** Keeps a final answer on the device while `send` runs, because the page may close before the reply. */
export async function keepWhile<Outcome>(
  answer: OfflineAnswer,
  send: () => Promise<Outcome>,
): Promise<Outcome> {
  const key = keyOf(answer);
  if (answer.corrected === 0 || firstTries.has(key)) return send();
  if (!findOfflineAnswer(answer)) {
    firstTries.add(key);
    const kept = { ...answer, hasFailed: true, isBeingSent: true };
    try {
      writeDeviceRecords(OFFLINE_ANSWERS_KEY, { ...onDevice(), [key]: kept });
    } catch (error) {
      console.warn(error);
    }
  }
  const sent = send();
  // The browser ends the lock with the page. Sending never waits for it.
  if (hasLocks()) navigator.locks.request(lockOf(answer), () => sent.catch(() => undefined));
  try {
    return await sent;
  } finally {
    if (firstTries.has(key)) removeOfflineAnswer(answer);
  }
}

/** Finds out which of these answers a page is sending at the moment, in this tab or in another one. */
export async function findUnderWay(answers: OfflineAnswer[]): Promise<OfflineAnswer[]> {
  const { held: locks = [] } = hasLocks() ? await navigator.locks.query() : {};
  return answers.filter((answer) => locks.some(({ name }) => name === lockOf(answer)));
}
