import { useEffect, useEffectEvent } from 'react';

/**
 * Calls `callback` once after `delay` milliseconds. The time starts anew when `delay` or `subject` changes,
 * for example by typing. A `delay` of null stops it.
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
