/*
 * Holds the typed text and reports it once it has rested for 700 ms and differs from `wanted`.
 */
import { useEffect, useEffectEvent, useState } from 'react';

const PAUSE_MS = 700;

/** Searches after a pause in typing. */
export function useGroupSearch(wanted: string, onSearch: (text: string) => void) {
  const [text, setText] = useState(wanted);
  // Calls the newest `onSearch` without restarting the timer.
  const search = useEffectEvent(() => onSearch(text));
  useEffect(() => {
    if (text === wanted) return;
    const timer = setTimeout(() => search(), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [text, wanted]);
  return { text, setText };
}
