import { useEffect, useState } from 'react';
import { type AppThunk, useAppDispatch } from './store/store';

/** Asks a question as soon as the view is there; one that fails can be asked again. */
export function useAnswer<Answer>(ask: () => AppThunk<Promise<Answer>>) {
  const dispatch = useAppDispatch();
  const [tries, setTries] = useState(1);
  const [answer, setAnswer] = useState<Answer>();
  const [failure, setFailure] = useState<string>();

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each try
  useEffect(() => {
    dispatch(ask()).then(setAnswer, (error: Error) => setFailure(error.message));
  }, [tries]);

  function askAgain() {
    setFailure(undefined);
    setTries(tries + 1);
  }
  return { answer, failure, askAgain };
}
