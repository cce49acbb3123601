import { useEffect, useEffectEvent } from 'react';

/** Calls back once, so many milliseconds after the delay was set; null does nothing. */
export function useTimeout(callback: () => void, delay: number | null) {
  const ring = useEffectEvent(callback);
  useEffect(() => {
    if (delay === null) return;
    const timer = setTimeout(() => ring(), delay);
    return () => clearTimeout(timer);
  }, [delay]);
}
