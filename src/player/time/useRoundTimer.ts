import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useWhenOnline } from '~/core/device/useWhenOnline';
import { logFailure } from '~/core/log';
import { selectCurrentRound } from '~/core/round/currentRound';
import { refreshTimeLeft } from '~/core/round/loads';
import { selectRound } from '~/core/round/selectors';
import { secondsUntil, selectEndOfTry, selectIsStopwatchVisible } from '~/core/round/timeLimit';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { clearRoundTimeLeft, setRoundTimeLeft } from '~/core/store/ui';
import { skippedTime } from '~/core/time/runningTime';

/**
 * Counts down the time limit of the open module, and calls `onTimesUp` a second after zero. If the device's
 * clock jumps, the service is asked for the time left.
 */
export function useRoundTimer(competitionId: string, onTimesUp: () => Promise<void>) {
  const dispatch = useAppDispatch();
  const endsAt = useAppSelector((state) => selectEndOfTry(state, selectCurrentRound(state)));
  // The countdown runs only if the service has told how much time is left.
  const isCounted = useAppSelector((state) => Number(selectRound(state).timeLeft) > 0);
  const isRunning = useAppSelector((state) => selectIsStopwatchVisible(state, selectCurrentRound(state)));
  const [remaining, setRemaining] = useState(() => Math.max(0, secondsUntil(endsAt)));
  const [isEnding, setIsEnding] = useState(false);
  const hasEnd = useRef(false);

  const end = useEffectEvent(async () => {
    if (hasEnd.current) return;
    hasEnd.current = true;
    setIsEnding(true);
    await onTimesUp().catch(logFailure);
    hasEnd.current = false;
    setIsEnding(false);
  });

  const fetchTimeLeft = useEffectEvent(() => {
    dispatch(refreshTimeLeft(competitionId)).catch(() => undefined);
  });
  // When the network returns after the time limit has ended, the answers are sent first. Asking the service
  // for the time left would end the attempt without them.
  useWhenOnline(() => {
    if (!isRunning || !isCounted) return;
    if (secondsUntil(endsAt) < 0) end();
    else fetchTimeLeft();
  });

  useEffect(() => {
    if (!isRunning || !isCounted) return;
    let skipped = skippedTime();
    const tick = () => {
      const left = secondsUntil(endsAt);
      const shown = Math.max(0, left);
      setRemaining(shown);
      dispatch(setRoundTimeLeft(shown));
      if (left < 0) {
        clearInterval(timer);
        end();
      } else if (skippedTime() > skipped) {
        skipped = skippedTime();
        fetchTimeLeft();
      }
    };
    const timer = setInterval(tick, 1000);
    tick();
    return () => {
      clearInterval(timer);
      dispatch(clearRoundTimeLeft());
    };
  }, [dispatch, endsAt, isRunning, isCounted]);

  return { isRunning, remaining, isEnding };
}
