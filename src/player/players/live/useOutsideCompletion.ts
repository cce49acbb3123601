import { useState } from 'react';
import { useParams } from 'react-router';
import { isTrue } from '~/core/legacy';
import { refreshRound } from '~/core/round/loads';
import { serviceTime } from '~/core/round/serviceTime';
import { useAppDispatch } from '~/core/store/store';
import { useInterval } from '~/core/time/useInterval';
import type { ActivityPlayerProps } from '../../contract';

const MINUTE_MS = 60_000;

/**
 * Reloads the module every minute, because the platform completes a class some minutes after its end. Returns
 * the service's time, updated each minute.
 */
export function useOutsideCompletion({ isDone }: ActivityPlayerProps['activity']): Date {
  const dispatch = useAppDispatch();
  const { competitionId = '' } = useParams();
  const [now, setNow] = useState(serviceTime);

  function look() {
    setNow(serviceTime());
    // Failures are ignored, because the module loads again a minute later.
    dispatch(refreshRound(competitionId)).catch(() => undefined);
  }
  useInterval(look, isTrue(isDone) ? null : MINUTE_MS);
  return now;
}
