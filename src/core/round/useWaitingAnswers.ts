import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { useStore } from 'react-redux';
import { useParams } from 'react-router';
import { hearKeptReports } from '../course/keptReports';
import { useWhenOnline } from '../device/useWhenOnline';
import { sameId } from '../legacy';
import { logFailure } from '../log';
import { selectIdentity } from '../store/auth';
import { type AppStore, useAppDispatch, useAppSelector } from '../store/store';
import { selectCurrentRound } from './currentRound';
import { refreshRound } from './loads';
import { hasOfflineAnswers, subscribeToAnswersElsewhere, subscribeToOfflineAnswers } from './offlineAnswers';
import { reloadStanding } from './reloadStanding';
import { sendUnsentLocations } from './savedLocations';
import { sendOfflineAnswers } from './sendOfflineAnswers';

const FIRST_PAUSE_MS = 30_000;
const LONGEST_PAUSE_MS = 5 * 60_000;

/**
 * Sends waiting answers again while people see the page, after longer and longer pauses, and when they come
 * back to the page. Browsers do not always report that the network has returned.
 */
function useFurtherTries() {
  const dispatch = useAppDispatch();
  const owner = useAppSelector(selectIdentity);
  const isWaiting = useSyncExternalStore(subscribeToOfflineAnswers, () => hasOfflineAnswers(owner));
  useEffect(() => {
    if (!isWaiting) return;
    const tryAgain = () => {
      if (document.visibilityState === 'visible') dispatch(sendOfflineAnswers({ isFurtherTry: true }));
    };
    let pause = FIRST_PAUSE_MS;
    let timer = setTimeout(function next() {
      tryAgain();
      pause = Math.min(2 * pause, LONGEST_PAUSE_MS);
      timer = setTimeout(next, pause);
    }, pause);
    document.addEventListener('visibilitychange', tryAgain);
    return () => {
      clearTimeout(timer);
      document.removeEventListener('visibilitychange', tryAgain);
    };
  }, [dispatch, isWaiting]);
}

/**
 * Sends the answers and states that the device keeps, when the page loads, at the door of a module, and when
 * a course's window has kept more; answers also when the network returns, and from time to time. Once another
 * tab has answered, loads the points and the attempt in play again for people who see this tab.
 */
export function useWaitingAnswers(isPlaying: boolean) {
  const { dispatch, getState } = useStore() as AppStore;
  const { competitionId = '', attemptId } = useParams();
  // biome-ignore lint/correctness/useExhaustiveDependencies: sends them also at the door of a module
  useEffect(() => {
    const send = () => {
      dispatch(sendOfflineAnswers());
      dispatch(sendUnsentLocations());
    };
    send();
    return hearKeptReports(send);
  }, [dispatch, isPlaying]);
  useWhenOnline(() => void dispatch(sendOfflineAnswers()));
  useFurtherTries();

  const reload = useEffectEvent(() => {
    dispatch(reloadStanding());
    // The request contains the attempt's id, which starts an attempt that is only offered.
    const { attemptID, status } = selectCurrentRound(getState());
    if (sameId(attemptID, attemptId) && status !== 'done')
      dispatch(refreshRound(competitionId)).catch(logFailure);
  });
  useEffect(() => {
    let isOutdated = false;
    const look = () => {
      if (!isOutdated || document.visibilityState === 'hidden') return;
      isOutdated = false;
      reload();
    };
    const stop = subscribeToAnswersElsewhere(() => {
      isOutdated = true;
      look();
    });
    document.addEventListener('visibilitychange', look);
    return () => {
      stop();
      document.removeEventListener('visibilitychange', look);
    };
  }, []);
}
