/*
 * Fetches data for a component and keeps the outcome in local state. The effect runs again when
 * the deeply compared request changes or `askAgain` raises `tries`; its result then lands in
 * state, and a failure also dispatches a notice.
 */
import { isEqual } from 'es-toolkit';
import { useCallback, useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import type { AppStore } from '../store/store';
import { tellFailure } from './failureMessages';
import { apiRequest, type RequestConfig } from './httpClients';

interface ApiRequestState<Body> {
  isFetching: boolean;
  error: unknown;
  data: Body | undefined;
}

interface ApiRequest<Body> extends ApiRequestState<Body> {
  /** after a failure */
  askAgain: () => void;
}

/** Data that one screen alone needs: asked for again whenever the request really changes. */
export function useApiRequest<Body>(request: Partial<RequestConfig>): ApiRequest<Body> {
  const store = useStore() as AppStore;
  const [state, setState] = useState<ApiRequestState<Body>>({
    isFetching: false,
    error: false,
    data: undefined,
  });
  const [tries, setTries] = useState(0);
  const askAgain = useCallback(() => setTries((count) => count + 1), []);
  const current = useRef(request);
  // Callers may pass a new object literal on every render. Keeping the old reference while the
  // contents are equal stops the effect from refetching after each render, including those its own
  // `setState` causes.
  if (!isEqual(current.current, request)) current.current = request;
  const stableRequest = current.current;

  // biome-ignore lint/correctness/useExhaustiveDependencies: another try asks the same
  useEffect(() => {
    if (!stableRequest.url) return;
    // Belongs to this run alone. The cleanup clears it, so a slow response to an earlier request
    // can't overwrite a newer one, nor show a notice after unmounting.
    let isCurrent = true;
    // Earlier `data` stays in place while loading and after a failure; only a success replaces it.
    setState((before) => ({ ...before, isFetching: true, error: false }));
    apiRequest<Body>(stableRequest as RequestConfig, store.getState).then(
      ({ data }) => isCurrent && setState({ isFetching: false, error: false, data }),
      async (error: unknown) => {
        if (!isCurrent) return;
        setState((before) => ({ ...before, isFetching: false, error }));
        await store.dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
      },
    );
    return () => {
      isCurrent = false;
    };
  }, [stableRequest, store, tries]);

  // Without an address nothing is asked for any more.
  return { ...state, isFetching: state.isFetching && Boolean(request.url), askAgain };
}
