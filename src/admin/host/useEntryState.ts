import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';

/**
 * A part of a screen's state that the browser keeps with the screen's entry of the history: it is there again after a
 * reload, and when people come back.
 */
export function useEntryState<Value>(name: string) {
  const { pathname, search, state } = useLocation();
  const navigate = useNavigate();
  const kept = state as Record<string, Value> | null;
  const [value, setValue] = useState(kept?.[name]);

  function keep(next: Value) {
    setValue(next);
    navigate(pathname + search, { replace: true, state: { ...kept, [name]: next } });
  }
  return [value, keep] as const;
}
