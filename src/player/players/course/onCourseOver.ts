import { sameId } from '~/core/legacy';
import { selectCurrentRound } from '~/core/round/currentRound';
import type { Round } from '~/core/round/payload';
import { hasTimer, secondsUntil, selectEndOfTry, selectIsStopwatchVisible } from '~/core/round/timeLimit';
import { isSamePerson, selectIdentity } from '~/core/store/auth';
import type { AppStore } from '~/core/store/store';

/** The service may know of time that is left, and is asked first. */
const GRACE_SECONDS = 5;

/**
 * Calls back, with the key of a text, once a course's reports are no longer accepted: its learner has signed out, or
 * the module's time is up. Returns the way to stop watching.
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
    // The module's clock runs on after the learner has left it.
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
