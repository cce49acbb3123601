import { isEqual } from 'es-toolkit';
import { useEffect, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import type { AppStore } from '../store/store';
import { tellFailure } from './failureMessages';
import { apiRequest, type RequestConfig } from './httpClients';

interface ApiRequestState<Body> {
  isFetching: boolean;
  error: unknown;
  data: Body | undefined;
}

/** Data that one screen alone needs: asked for again whenever the request really changes. */
export function useApiRequest<Body>(request: Partial<RequestConfig>): ApiRequestState<Body> {
  const store = useStore() as AppStore;
  const [state, setState] = useState<ApiRequestState<Body>>({
    isFetching: false,
    error: false,
    data: undefined,
  });
  const current = useRef(request);
  if (!isEqual(current.current, request)) current.current = request;
  const stableRequest = current.current;

  useEffect(() => {
    if (!stableRequest.url) return;
    let isCurrent = true;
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
  }, [stableRequest, store]);

  // Without an address nothing is asked for any more.
  return { ...state, isFetching: state.isFetching && Boolean(request.url) };
}
