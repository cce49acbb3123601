import { type FormEvent, useState } from 'react';
import { flushSync } from 'react-dom';

/**
 * Submits a form once at a time; after a success, it stays busy until it closes. An old error message stays
 * until the response, so that no button moves meanwhile.
 */
export function useSubmit(send: (event: FormEvent) => Promise<void> | void, firstError?: string) {
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState(firstError);

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (isBusy) return;
    setIsBusy(true);
    try {
      await send(event);
    } catch (failure) {
      // Removes the old error first, because screen readers would not read an unchanged one again.
      flushSync(() => setError(undefined));
      setError((failure as Error).message);
      setIsBusy(false);
    }
  };
  return { isBusy, error, submit };
}
