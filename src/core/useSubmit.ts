import { type FormEvent, useState } from 'react';

/**
 * Sends a form once at a time. A success leads away from the form, so it stays busy until it is gone; a failure
 * gives the form back with its message.
 */
export function useSubmit(send: (event: FormEvent) => Promise<void> | void, firstError?: string) {
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState(firstError);

  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (isBusy) return;
    setIsBusy(true);
    setError(undefined);
    try {
      await send(event);
    } catch (failure) {
      setError((failure as Error).message);
      setIsBusy(false);
    }
  };
  return { isBusy, error, submit };
}
