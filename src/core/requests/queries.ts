import { apiRequest, isWrite, type RequestConfig } from '../http/httpClients';
import { signOutCount } from '../session/logout';
import type { AppThunk } from '../store/store';
import { tellFailure } from './failureMessages';
import { handleRequestError } from './saves';
import type { ReadRequest } from './useRequest';

export interface QueryNotices {
  /** true if the screen shows failures itself */
  silent?: boolean;
}

/** Reads from the REST API without using the store. A failure shows notices and rejects. */
export function query<Body>(
  request: RequestConfig,
  { silent = false }: QueryNotices = {},
): ReadRequest<Body> {
  const load: AppThunk<Promise<Body>> = async (dispatch, getState) => {
    const signOutsBefore = signOutCount();
    try {
      return (await apiRequest<Body>(request, getState)).data;
    } catch (error) {
      if (silent) throw error;
      if (isWrite(request)) return handleRequestError(error, dispatch);
      if (signOutCount() === signOutsBefore) await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
      throw error;
    }
  };
  return Object.assign(load, { options: () => request });
}
