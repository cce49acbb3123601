import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';

/**
 * State that the browser keeps in the history entry of the screen, so that it survives a reload and returns
 * with Back.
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
