import { useEffect, useState } from 'react';

const PAUSE_MS = 700;

/** Returns a value after it has not changed for a while, such as a text after a pause in typing. */
export function useSettled<Value>(value: Value): Value {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), PAUSE_MS);
    return () => clearTimeout(timer);
  }, [value]);
  return settled;
}
