import { useState } from 'react';
import { useTimeout } from '~/core/time/useTimeout';

const PAUSE_MS = 700;

/** Returns a value after it has not changed for a while, such as a text after a pause in typing. */
export function useSettled<Value>(value: Value): Value {
  const [settled, setSettled] = useState(value);
  useTimeout(() => setSettled(value), PAUSE_MS, value);
  return settled;
}
