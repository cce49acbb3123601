import { useCallback, useEffect, useRef, useState } from 'react';
import { useWhenOnline } from '../device/useWhenOnline';
import { failedResponseOf, isUnanswered } from '../http/apiError';
import { signInAgain } from '../session/signInAgain';
import { selectIsLoggedIn } from '../store/auth';
import { type AppThunk, useAppDispatch } from '../store/store';

/** An action that reads data from a service. When its `options` change, components request the data again. */
export interface Question<Answer> extends AppThunk<Promise<Answer>> {
  options: () => object;
}

/** State of the data that a component has requested. */
export interface Asked<Answer = unknown> {
  status: 'loading' | 'loaded' | 'failed';
  /** latest response; stays while the same data are requested again */
  answer: Answer | undefined;
  error: Error | undefined;
  askAgain: () => void;
  /** true while the same data are requested again and the last response may stay visible */
  isRefreshing: boolean;
}

interface Outcome<Answer> {
  /** number of tries and `subject` as one text, which identifies a request */
  turn: string;
  subject: string;
  answer?: Answer;
  error?: Error;
}

/** Opens the sign-in form if the session has ended. Visitors may get a 401 for other reasons. */
const leaveEndedSession = (): AppThunk => (dispatch, getState) => {
  if (selectIsLoggedIn(getState())) dispatch(signInAgain());
};

/**
 * Runs the action `question` when the component appears, and again when its options change. Requests that
 * failed without a network are repeated once it returns.
 */
export function useAnswer<Answer>(question: Question<Answer> | undefined): Asked<Answer>;
/**
 * For actions without `options`, such as those that send several requests. The action runs again whenever
 * `subject` changes.
 */
export function useAnswer<Answer>(
  question: AppThunk<Promise<Answer>> | undefined,
  subject: string,
): Asked<Answer>;
export function useAnswer<Answer>(
  question: AppThunk<Promise<Answer>> | undefined,
  subject = question ? JSON.stringify((question as Question<Answer>).options()) : '',
): Asked<Answer> {
  const dispatch = useAppDispatch();
  const [tries, setTries] = useState(0);
  const askAgain = useCallback(() => setTries((count) => count + 1), []);
  const [last, setLast] = useState<Outcome<Answer>>();
  const turn = question && `${tries} ${subject}`;
  /**
   * Request that was running when the network returned. If it still fails without a response, it is sent
   * again.
   */
  const askedBefore = useRef<string>(undefined);
  /** Request that failed without a response, also before the component is drawn again. */
  const unanswered = useRef<string>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each question and try
  useEffect(() => {
    if (!question || turn === undefined) return;
    let isNewest = true;
    const end = (outcome: Pick<Outcome<Answer>, 'answer' | 'error'>) => {
      if (!isNewest) return;
      setLast((before) => ({
        answer: before?.subject === subject ? before.answer : undefined,
        ...outcome,
        turn,
        subject,
      }));
    };
    dispatch(question).then(
      (answer) => end({ answer }),
      (error: Error) => {
        end({ error });
        if (isNewest && isUnanswered(error)) {
          unanswered.current = turn;
          if (askedBefore.current === turn) askAgain();
        }
        if (failedResponseOf(error).status === 401) dispatch(leaveEndedSession());
      },
    );
    return () => {
      isNewest = false;
    };
  }, [dispatch, turn]);

  const own = question && last?.subject === subject ? last : undefined;
  const isWaiting = turn !== undefined && last?.turn !== turn;
  const error = isWaiting ? undefined : own?.error;
  useWhenOnline(() => {
    if (turn !== undefined && unanswered.current === turn) askAgain();
    else if (isWaiting) askedBefore.current = turn;
  });
  return {
    status: isWaiting ? 'loading' : error ? 'failed' : 'loaded',
    answer: own?.answer,
    error,
    askAgain,
    isRefreshing: isWaiting && own !== undefined && !own.error,
  };
}
