import { sameId } from '~/core/legacy';
import { selectCurrentRound } from '~/core/round/currentRound';
import type { Round } from '~/core/round/payload';
import { hasTimer, secondsUntil, selectEndOfTry, selectIsStopwatchVisible } from '~/core/round/timeLimit';
import { isSamePerson, selectIdentity } from '~/core/store/auth';
import type { AppStore } from '~/core/store/store';

/**
 * Seconds that a course stays open after its module's time limit, because the service may still correct the
 * time left.
 */
const GRACE_SECONDS = 5;

/**
 * Calls `onOver` with a translation key when a course's reports no longer count: after a sign-out or the
 * module's time limit. Returns a function that stops watching.
 */
export function onCourseOver(
  { getState, subscribe }: AppStore,
  opened: Partial<Round>,
  onOver: (reason: string) => void,
): () => void {
  const learner = selectIdentity(getState());
  const isTimed = selectIsStopwatchVisible(getState(), opened) && Number(opened.timeLeft) > 0;
  let round = opened;

  function lookAtClock() {
    const current = selectCurrentRound(getState());
    // The service may correct the time left while the course's module is open. After the learner has left the
    // module, the last known time counts.
    if (sameId(current.attemptID, opened.attemptID)) round = current;
    const left = secondsUntil(selectEndOfTry(getState(), round));
    if (hasTimer(round) && left < -GRACE_SECONDS) onOver('vyx.activ.course.timeisup');
  }
  const clock = isTimed ? setInterval(lookAtClock, 1000) : undefined;
  const stopWatching = subscribe(() => {
    if (!isSamePerson(selectIdentity(getState()), learner)) onOver('vyx.activ.course.signedout');
  });
  return () => {
    clearInterval(clock);
    stopWatching();
  };
}
