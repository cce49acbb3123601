import { deviceRecordsText, readDeviceRecords, writeDeviceRecords } from '../deviceRecords';
import { sameId } from '../legacy';
import type { RoundAnswerRequest } from './answers';

export const OFFLINE_ANSWERS_KEY = 'answer';

/** An answer that could not be sent yet, kept on the device until it can be. */
export interface OfflineAnswer extends RoundAnswerRequest {
  offline: true;
  /** epoch milliseconds */
  answeredAt: number;
  /** it was not taken, rather than kept for later: its learner has yet to go on from there */
  hasFailed?: boolean;
}

export type Owner = Pick<RoundAnswerRequest, 'customerId' | 'userId'>;

const keyOf = ({ attemptId, activityId }: RoundAnswerRequest) => `${attemptId}_${activityId}`;

const listeners = new Set<() => void>();

/** Calls back whenever an answer has been kept or forgotten. */
export function subscribeToOfflineAnswers(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export const offlineAnswersText = () => deviceRecordsText(OFFLINE_ANSWERS_KEY);

const readAnswers = () => readDeviceRecords<OfflineAnswer>(OFFLINE_ANSWERS_KEY);

function writeAnswers(answers: Record<string, OfflineAnswer>) {
  writeDeviceRecords(OFFLINE_ANSWERS_KEY, answers);
  for (const tell of listeners) tell();
}

/** Keeps an answer; a later one to the same activity of the same attempt replaces it. */
export function saveOfflineAnswer(request: RoundAnswerRequest & Partial<OfflineAnswer>) {
  // Sent in vain once more, it was still given when it was given.
  const answer: OfflineAnswer = { ...request, offline: true, answeredAt: request.answeredAt ?? Date.now() };
  writeAnswers({ ...readAnswers(), [keyOf(request)]: answer });
}

/**
 * The answers that this person gave at this company; others may have used the device too. One that the learner still has
 * before them can be left out.
 */
export const listOfflineAnswers = (owner: Owner, open?: RoundAnswerRequest): OfflineAnswer[] =>
  Object.values(readAnswers()).filter(
    (answer) =>
      sameId(answer.customerId, owner.customerId) &&
      sameId(answer.userId, owner.userId) &&
      !(open && keyOf(answer) === keyOf(open)),
  );

export const hasOfflineAnswers = (owner: Owner, open?: RoundAnswerRequest) =>
  listOfflineAnswers(owner, open).length > 0;

export function removeOfflineAnswer(answer: RoundAnswerRequest) {
  const { [keyOf(answer)]: removed, ...others } = readAnswers();
  if (removed) writeAnswers(others);
}

export function clearOfflineAnswers(owner: Owner, open?: RoundAnswerRequest) {
  for (const answer of listOfflineAnswers(owner, open)) removeOfflineAnswer(answer);
}
