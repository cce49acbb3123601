import { useEffect, useEffectEvent } from 'react';

/** Calls `callback` every `delay` milliseconds while the component is shown; null stops this. */
export function useInterval(callback: () => void, delay: number | null) {
  const tick = useEffectEvent(callback);
  useEffect(() => {
    if (delay === null) return;
    const timer = setInterval(() => tick(), delay);
    return () => clearInterval(timer);
  }, [delay]);
}
