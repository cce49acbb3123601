import { useEffect, useEffectEvent } from 'react';

/**
 * Calls `callback` once, `delay` milliseconds after the delay was set or `subject` has changed, for example by
 * typing. Null does nothing.
 */
export function useTimeout(callback: () => void, delay: number | null, subject?: unknown) {
  const ring = useEffectEvent(callback);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another subject starts the time anew
  useEffect(() => {
    if (delay === null) return;
    const timer = setTimeout(() => ring(), delay);
    return () => clearTimeout(timer);
  }, [delay, subject]);
}
