import { useCallback, useEffect, useRef, useState } from 'react';
import { useWhenOnline } from '../device/useWhenOnline';
import { failedResponseOf, gotNoResponse } from '../http/apiError';
import { signInAgain } from '../session/signInAgain';
import { selectIsLoggedIn } from '../store/auth';
import { type AppThunk, useAppDispatch } from '../store/store';

/** An action that reads data from a service. When its `options` change, components request the data again. */
export interface ReadRequest<Data> extends AppThunk<Promise<Data>> {
  options: () => object;
}

/** State of the data that a component has requested. */
export interface Requested<Data = unknown> {
  status: 'loading' | 'loaded' | 'failed';
  /** latest response; stays while the same data are requested again */
  data: Data | undefined;
  error: Error | undefined;
  loadAgain: () => void;
  /** true while the same data are requested again and the last response may stay visible */
  isRefreshing: boolean;
}

interface Outcome<Data> {
  /** number of tries and `subject` as one text, which identifies a request */
  turn: string;
  subject: string;
  data?: Data;
  error?: Error;
}

/** Opens the sign-in form if the session has ended. Visitors may get a 401 for other reasons. */
const leaveEndedSession = (): AppThunk => (dispatch, getState) => {
  if (selectIsLoggedIn(getState())) dispatch(signInAgain());
};

/**
 * Runs the action `request` when the component appears, and again when its options change. Requests that
 * failed without a network are repeated once it returns.
 */
export function useRequest<Data>(request: ReadRequest<Data> | undefined): Requested<Data>;
/**
 * For actions without `options`, such as those that send several requests. The action runs again whenever
 * `subject` changes.
 */
export function useRequest<Data>(
  request: AppThunk<Promise<Data>> | undefined,
  subject: string,
): Requested<Data>;
export function useRequest<Data>(
  request: AppThunk<Promise<Data>> | undefined,
  subject = request ? JSON.stringify((request as ReadRequest<Data>).options()) : '',
): Requested<Data> {
  const dispatch = useAppDispatch();
  const [tries, setTries] = useState(0);
  const loadAgain = useCallback(() => setTries((count) => count + 1), []);
  const [last, setLast] = useState<Outcome<Data>>();
  const turn = request && `${tries} ${subject}`;
  /**
   * Request that was running when the network returned. If it still fails without a response, it is sent
   * again.
   */
  const sentBefore = useRef<string>(undefined);
  /** Request that failed without a response, also before the component is drawn again. */
  const unanswered = useRef<string>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each request and try
  useEffect(() => {
    if (!request || turn === undefined) return;
    let isNewest = true;
    const end = (outcome: Pick<Outcome<Data>, 'data' | 'error'>) => {
      if (!isNewest) return;
      setLast((before) => ({
        data: before?.subject === subject ? before.data : undefined,
        ...outcome,
        turn,
        subject,
      }));
    };
    dispatch(request).then(
      (data) => end({ data }),
      (error: Error) => {
        end({ error });
        if (isNewest && gotNoResponse(error)) {
          unanswered.current = turn;
          if (sentBefore.current === turn) loadAgain();
        }
        if (failedResponseOf(error).status === 401) dispatch(leaveEndedSession());
      },
    );
    return () => {
      isNewest = false;
    };
  }, [dispatch, turn]);

  const own = request && last?.subject === subject ? last : undefined;
  const isWaiting = turn !== undefined && last?.turn !== turn;
  const error = isWaiting ? undefined : own?.error;
  useWhenOnline(() => {
    if (turn !== undefined && unanswered.current === turn) loadAgain();
    else if (isWaiting) sentBefore.current = turn;
  });
  return {
    status: isWaiting ? 'loading' : error ? 'failed' : 'loaded',
    data: own?.data,
    error,
    loadAgain,
    isRefreshing: isWaiting && own !== undefined && !own.error,
  };
}
