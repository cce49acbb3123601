import { useCallback, useEffect, useRef } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { askToLeave } from './askToLeave';
import type { OpenWork } from './heldWork';

/**
 * Asks before work is dropped. During a save the way out waits, because only its outcome tells whether work would be
 * lost. A question whose place was left in another way is closed.
 */
export function useLeaveQuestion({ hasChanges, saving }: OpenWork, place = '') {
  const dispatch = useAppDispatch();
  const question = useRef<Promise<() => void>>(undefined);
  const waiting = useRef<() => void>(undefined);

  const ask = useCallback(
    async (leave: () => void) => {
      if (saving?.()) {
        waiting.current = leave;
        await Promise.allSettled([saving()]);
        if (waiting.current !== leave) return;
        waiting.current = undefined;
        if (!hasChanges()) return leave();
      }
      question.current = dispatch(askToLeave(leave));
    },
    [dispatch, hasChanges, saving],
  );

  // biome-ignore lint/correctness/useExhaustiveDependencies: ends with the place
  useEffect(
    () => () => {
      waiting.current = undefined;
      // A save may end, and lead on, while the question stands.
      question.current?.then((takeBack) => takeBack());
    },
    [place],
  );
  /** Takes the question back when what it asked about has come to its end meanwhile. */
  const settle = useCallback(() => {
    if (question.current && !hasChanges()) void question.current.then((takeBack) => takeBack());
  }, [hasChanges]);
  return { ask, settle, isWaiting: useCallback(() => waiting.current !== undefined, []) };
}
