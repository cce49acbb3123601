import { useCallback, useEffect, useRef, useState } from 'react';
import { useWhenOnline } from '../device/useWhenOnline';
import { failedResponseOf, isUnanswered } from '../http/apiError';
import { signInAgain } from '../session/signInAgain';
import { selectIsLoggedIn } from '../store/auth';
import { type AppThunk, useAppDispatch } from '../store/store';

/** An action that can say what it asks a service for, by which one question is told from the next. */
export interface Question<Answer> extends AppThunk<Promise<Answer>> {
  options: () => object;
}

/** How something that a view has asked for went. */
export interface Asked<Answer = unknown> {
  status: 'loading' | 'loaded' | 'failed';
  /** the last answer to this very question, also while it is asked anew */
  answer: Answer | undefined;
  /** why there is no answer */
  error: Error | undefined;
  askAgain: () => void;
  /** asked anew while its last answer may stay in sight */
  isRefreshing: boolean;
}

interface Outcome<Answer> {
  /** the question, and which time it was asked */
  turn: string;
  subject: string;
  answer?: Answer;
  error?: Error;
}

/** Leaves a session that the service has ended. Visitors may be refused for other reasons. */
const leaveEndedSession = (): AppThunk => (dispatch, getState) => {
  if (selectIsLoggedIn(getState())) dispatch(signInAgain());
};

/**
 * Asks as soon as the view is there, and anew whenever it is another question: the newest one wins, whatever order the
 * answers come in. What the network kept from being answered is asked again when that returns. Without a question nothing
 * is missing.
 */
export function useAnswer<Answer>(question: Question<Answer> | undefined): Asked<Answer>;
/** For a question of several steps; `subject` tells it from the next one. */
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
  /** the question that was on its way when the network last returned */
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
