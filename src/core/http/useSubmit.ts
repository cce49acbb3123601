import { type FormEvent, useState } from 'react';
import { flushSync } from 'react-dom';

/**
 * Sends a form once at a time. A success leads away from the form, so it stays busy until it is gone; a failure
 * gives the form back with its message. The last message stays until then: without it the form would move, and the
 * second press of a double click would meet something else.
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
      // The same message is read out once more only when it is a new one on the page.
      flushSync(() => setError(undefined));
      setError((failure as Error).message);
      setIsBusy(false);
    }
  };
  return { isBusy, error, submit };
}
