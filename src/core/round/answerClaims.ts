import { isDeviceStorage } from '../device/storage';
import { changeSignal } from '../store/changeSignal';
import type { RoundAnswerRequest } from './answers';

export type Place = Pick<RoundAnswerRequest, 'attemptId' | 'activityId'>;

export const answerKey = ({ attemptId, activityId }: Place) => `${attemptId}_${activityId}`;

const lockOf = (key: string) => `answer ${key}`;
const hasLocks = () => isDeviceStorage() && navigator.locks !== undefined;

/**
 * Keeps other tabs from sending an answer until the returned function is called. The browser ends the lock
 * with the page.
 */
function lock(key: string): () => void {
  let release = () => {};
  const released = new Promise<void>((resolve) => {
    release = resolve;
  });
  if (hasLocks()) navigator.locks.request(lockOf(key), { mode: 'shared' }, () => released);
  return release;
}

const { subscribe, tell } = changeSignal();
/** Calls a listener whenever another answer is at hand, and when the sending of an answer ends. */
export const subscribeToAnswerAtHand = subscribe;

let atHand: string | undefined;
let releaseAtHand = () => {};

/** The answer that the learner has confirmed on this page and can still see and change. */
export const answerAtHand = () => atHand;
export const isAtHand = (place: Place) => atHand === answerKey(place);

/**
 * Locks the answer at hand only while somebody sees this tab. In a forgotten tab, the answer would
 * otherwise keep its module from ending.
 */
function lockWhileSeen() {
  releaseAtHand();
  releaseAtHand = atHand && document.visibilityState === 'visible' ? lock(atHand) : () => {};
}
document.addEventListener('visibilitychange', lockWhileSeen);

/** Call this without a place when the learner leaves the activity or its time is up. */
export function setAnswerAtHand(place?: Place) {
  atHand = place && answerKey(place);
  lockWhileSeen();
  tell();
}

const sendings = new Map<string, Promise<unknown>>();

/** The sending of an answer by this page, while it lasts. */
export const sendingOf = (place: Place) => sendings.get(answerKey(place));

/** Keeps other tabs from sending an answer while this page sends it. */
export function whileClaimed<Outcome>(place: Place, send: () => Promise<Outcome>): Promise<Outcome> {
  const key = answerKey(place);
  const release = lock(key);
  const sending = send().finally(() => {
    release();
    if (sendings.get(key) === sending) sendings.delete(key);
    tell();
  });
  sendings.set(key, sending);
  return sending;
}

/** Sends an answer unless another tab has claimed it. */
export async function ifUnclaimed<Outcome>(place: Place, send: () => Promise<Outcome>) {
  if (!hasLocks()) return send();
  return navigator.locks.request(lockOf(answerKey(place)), { ifAvailable: true }, (free) =>
    free ? send() : undefined,
  );
}
