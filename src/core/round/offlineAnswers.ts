import { deviceRecords } from '../device/deviceRecords';
import { sameId } from '../legacy';
import { changeSignal } from '../store/changeSignal';
import { runningTime } from '../time/runningTime';
import { answerKey, type Place, sendingOf } from './answerClaims';
import { keepAnswerDraft } from './answerDrafts';
import type { RoundAnswerRequest } from './answers';
import { isServiceTimeKnown, serviceTime } from './serviceTime';

/** A final answer. The device keeps it until the service says whether it counts. */
export interface OfflineAnswer extends RoundAnswerRequest {
  offline: true;
  /** epoch milliseconds */
  answeredAt: number;
  /** true if the answer's time is the service's, false if this device's clock has dated the answer */
  isServiceTime?: boolean;
  /** true if the mobile app had no network, so that people decide whether to send the answer */
  isGivenOffline?: boolean;
  /** true if the service has responded with an error, after which the learner may change the answer */
  hasError?: boolean;
}

export type Owner = Pick<RoundAnswerRequest, 'customerId' | 'userId'>;

/** Tabs of earlier releases, which may still be open, read and send these records. */
const ANSWERS = deviceRecords<OfflineAnswer>('answer');
/** Questionnaires. Tabs of earlier releases would send them without their entries. */
const FORMS = deviceRecords<OfflineAnswer>('formAnswers');

const { subscribe, tell } = changeSignal();
/** Calls a listener whenever this page or another tab has kept or forgotten an answer. */
export const subscribeToOfflineAnswers = subscribe;
for (const { onOtherTab } of [ANSWERS, FORMS]) onOtherTab(tell);

const countIn = (records: string | null) => Object.keys(JSON.parse(records ?? '{}')).length;

/** Calls a listener whenever another tab no longer keeps an answer, because the service has it. */
export function subscribeToAnswersElsewhere(listener: () => void) {
  const stops = [ANSWERS, FORMS].map(({ onOtherTab }) =>
    onOtherTab(({ oldValue, newValue }) => countIn(newValue) < countIn(oldValue) && listener()),
  );
  return () => {
    for (const stop of stops) stop();
  };
}

const readAnswers = () => ({ ...ANSWERS.read(), ...FORMS.read() });

/** All stored answers as one text, so that React notices each change. */
export const offlineAnswersText = () => JSON.stringify(readAnswers());

/** Adds the time of day to an answer that was given at `givenAt`. */
export function dateAnswer(request: RoundAnswerRequest, givenAt = runningTime()): OfflineAnswer {
  const isServiceTime = isServiceTimeKnown();
  const now = isServiceTime ? serviceTime().getTime() : Date.now();
  return { ...request, offline: true, answeredAt: Math.round(now + givenAt - runningTime()), isServiceTime };
}

/**
 * Stores an answer in place of an earlier one to the same activity, behind all others. Returns false if the
 * page alone keeps the answer.
 */
export function saveOfflineAnswer(answer: OfflineAnswer): boolean {
  const isOnDevice = (answer.entries ? FORMS : ANSWERS).write(answerKey(answer), answer);
  if (!isOnDevice) console.warn('Não foi possível salvar sua resposta offline');
  tell();
  return isOnDevice;
}

export const findOfflineAnswer = (place: Place): OfflineAnswer | undefined => readAnswers()[answerKey(place)];

/** The answers of this person at this company. Several people may use a device. */
export const listOfflineAnswers = ({ customerId, userId }: Owner): OfflineAnswer[] =>
  Object.values(readAnswers()).filter(
    (answer) => sameId(answer.customerId, customerId) && sameId(answer.userId, userId),
  );

export const hasOfflineAnswers = (owner: Owner) => listOfflineAnswers(owner).length > 0;

export function removeOfflineAnswer(place: Place, tellOthers = tell) {
  if (!findOfflineAnswer(place)) return;
  for (const records of [ANSWERS, FORMS]) records.remove(answerKey(place));
  tellOthers();
}

/**
 * Removes an answer from the device, and its draft if the answer counts. Listeners are told after the
 * service's reply has reached the store, because the player would otherwise briefly reopen the activity.
 */
export function forgetAnswer(answer: RoundAnswerRequest, { counts = true } = {}) {
  removeOfflineAnswer(answer, () => setTimeout(tell));
  if (counts) keepAnswerDraft(answer, undefined);
}

/** True for a moment after the browser has announced that people leave the page. */
let isLeaving = false;
window.addEventListener('beforeunload', () => {
  isLeaving = true;
  // People may stay. The inner timer starts once they have answered the browser's question.
  setTimeout(() => setTimeout(() => (isLeaving = false), 1000));
});

/**
 * Makes a confirmed answer a draft again, because the learner has changed it. While the answer is being
 * sent, it stays, and the change counts only if sending fails.
 */
export function takeAnswerBack(place: Place) {
  const remove = () => removeOfflineAnswer(place);
  const sending = sendingOf(place);
  // Requests also fail when people leave the page. The confirmed answer then stays, because the timer never
  // runs or, in Firefox, removes nothing.
  if (sending) sending.catch(() => setTimeout(() => isLeaving || remove()));
  else remove();
}
