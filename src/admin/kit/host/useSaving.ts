import { useCallback, useRef, useState } from 'react';

/** Keeps the promise of the running save, for code that has to wait for it. */
export function useSaving() {
  const running = useRef<Promise<unknown>>(undefined);
  const [isSaving, setIsSaving] = useState(false);
  const saving = useCallback(() => running.current, []);
  const wait = useCallback(async (save: Promise<unknown>) => {
    running.current = save;
    setIsSaving(true);
    await Promise.allSettled([save]);
    if (running.current !== save) return;
    running.current = undefined;
    setIsSaving(false);
  }, []);
  return { isSaving, saving, wait };
}
