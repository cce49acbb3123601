import { useEffect, useRef, useState } from 'react';
import type { Round } from '~/core/round/payload';
import { secondsLeft, selectIsStopwatchVisible } from '~/core/round/timeLimit';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { clearRoundTimeLeft, setRoundTimeLeft } from '~/core/store/ui';

/**
 * Counts a module's time limit down. The clock follows the time of day, so a sleeping tab gains nothing, and it
 * stops when the module is no longer current. `onTimesUp` is called once, a second after the clock shows zero.
 */
export function useRoundTimer(round: Partial<Round>, onTimesUp: () => void) {
  const dispatch = useAppDispatch();
  const isRunning = useAppSelector((state) => selectIsStopwatchVisible(state, round));
  const [remaining, setRemaining] = useState(() => secondsLeft(round));

  const latest = useRef({ round, onTimesUp });
  useEffect(() => {
    latest.current = { round, onTimesUp };
  });

  useEffect(() => {
    const start = secondsLeft(latest.current.round);
    if (!isRunning || start === 0) return;
    const end = Date.now() + start * 1000;

    const tick = () => {
      const left = Math.round((end - Date.now()) / 1000);
      setRemaining(Math.max(0, left));
      dispatch(setRoundTimeLeft(Math.max(0, left)));
      if (left >= 0) return;
      clearInterval(timer);
      latest.current.onTimesUp();
    };
    const timer = setInterval(tick, 1000);
    tick();
    return () => {
      clearInterval(timer);
      dispatch(clearRoundTimeLeft());
    };
  }, [dispatch, isRunning]);

  return { isRunning, remaining };
}
