import { useCallback, useEffect, useRef, useState } from 'react';
import { useWhenOnline } from '../device/useWhenOnline';
import { failedResponseOf, isUnanswered } from '../http/apiError';
import { signInAgain } from '../session/signInAgain';
import { selectIsLoggedIn } from '../store/auth';
import { type AppThunk, useAppDispatch } from '../store/store';

/** An action that reads from a service. Its `options` tell it from other questions. */
export interface Question<Answer> extends AppThunk<Promise<Answer>> {
  options: () => object;
}

/** State of a question that a component has asked. */
export interface Asked<Answer = unknown> {
  status: 'loading' | 'loaded' | 'failed';
  /** latest answer to this question, also while it is asked again */
  answer: Answer | undefined;
  /** reason for the failure */
  error: Error | undefined;
  askAgain: () => void;
  /** true while the question is asked again and the last answer may stay visible */
  isRefreshing: boolean;
}

interface Outcome<Answer> {
  /** identifies one request: the number of tries and the question */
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
 * Asks a question when the component appears or the question changes. Only the newest one counts. Failures
 * without a network are repeated when it returns.
 */
export function useAnswer<Answer>(question: Question<Answer> | undefined): Asked<Answer>;
/**
 * An action with several requests also needs `subject`: whenever this text changes, the action runs again.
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
  /** The request that was running when the network returned. */
  const askedBefore = useRef<string>(undefined);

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
        if (isNewest && askedBefore.current === turn && isUnanswered(error)) askAgain();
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
    if (isWaiting) askedBefore.current = turn;
    else if (isUnanswered(error)) askAgain();
  });
  return {
    status: isWaiting ? 'loading' : error ? 'failed' : 'loaded',
    answer: own?.answer,
    error,
    askAgain,
    isRefreshing: isWaiting && own !== undefined && !own.error,
  };
}
