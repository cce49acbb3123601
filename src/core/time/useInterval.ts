import { useEffect, useEffectEvent } from 'react';

/** Calls back every so many milliseconds while the screen is shown; null stops it. */
export function useInterval(callback: () => void, delay: number | null) {
  const tick = useEffectEvent(callback);
  useEffect(() => {
    if (delay === null) return;
    const timer = setInterval(() => tick(), delay);
    return () => clearInterval(timer);
  }, [delay]);
}
