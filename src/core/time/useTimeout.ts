import { useEffect, useEffectEvent } from 'react';

/** Calls `callback` once, `delay` milliseconds after that was set; null does nothing. */
export function useTimeout(callback: () => void, delay: number | null) {
  const ring = useEffectEvent(callback);
  useEffect(() => {
    if (delay === null) return;
    const timer = setTimeout(() => ring(), delay);
    return () => clearTimeout(timer);
  }, [delay]);
}
