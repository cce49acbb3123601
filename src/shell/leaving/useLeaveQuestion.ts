import { useCallback, useEffect, useRef } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { askToLeave } from './askToLeave';
import type { OpenWork } from './heldWork';

/**
 * Asks before unsaved work is dropped. While a save runs, the question waits for its result. Closes the
 * question when `place` changes.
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
      // Closes the question when another page opens, for example after a save that finished while the
      // question was shown.
      question.current?.then((takeBack) => takeBack());
    },
    [place],
  );
  /** Closes the question if there is nothing left to lose. */
  const settle = useCallback(() => {
    if (question.current && !hasChanges()) void question.current.then((takeBack) => takeBack());
  }, [hasChanges]);
  return { ask, settle, isWaiting: useCallback(() => waiting.current !== undefined, []) };
}
