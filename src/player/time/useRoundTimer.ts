import { useEffect, useEffectEvent, useState } from 'react';
import { selectCurrentRound } from '~/core/round/currentRound';
import { selectRound } from '~/core/round/selectors';
import { secondsLeft, selectIsStopwatchVisible } from '~/core/round/timeLimit';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { clearRoundTimeLeft, setRoundTimeLeft } from '~/core/store/ui';

/**
 * Counts the time limit of the module in play down, from what was left of it when it was loaded. The clock follows the
 * time of day, so a sleeping tab gains nothing, and it stops when the module is no longer current. `onTimesUp` is
 * called once, a second after the clock shows zero.
 */
export function useRoundTimer(onTimesUp: () => void) {
  const dispatch = useAppDispatch();
  const loaded = useAppSelector(selectRound);
  const isRunning = useAppSelector((state) => selectIsStopwatchVisible(state, selectCurrentRound(state)));
  const [remaining, setRemaining] = useState(() => secondsLeft(loaded));
  const timesUp = useEffectEvent(onTimesUp);

  useEffect(() => {
    const start = secondsLeft(loaded);
    if (!isRunning || start === 0) return;
    const end = Date.now() + start * 1000;

    const tick = () => {
      const left = Math.round((end - Date.now()) / 1000);
      setRemaining(Math.max(0, left));
      dispatch(setRoundTimeLeft(Math.max(0, left)));
      if (left >= 0) return;
      clearInterval(timer);
      timesUp();
    };
    const timer = setInterval(tick, 1000);
    tick();
    return () => {
      clearInterval(timer);
      dispatch(clearRoundTimeLeft());
    };
  }, [dispatch, loaded, isRunning]);

  return { isRunning, remaining };
}
