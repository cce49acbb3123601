import type { Question } from '../loads/useAnswer';
import { signOutCount } from '../session/logout';
import type { AppThunk } from '../store/store';
import { tellFailure } from './failureMessages';
import { apiRequest, isWrite, type RequestConfig } from './httpClients';
import { handleRequestError } from './saves';

export interface QueryNotices {
  /** true if the screen shows failures itself */
  silent?: boolean;
}

/** Reads from the REST API without using the store. A failure shows notices and rejects. */
export function query<Body>(request: RequestConfig, { silent = false }: QueryNotices = {}): Question<Body> {
  const ask: AppThunk<Promise<Body>> = async (dispatch, getState) => {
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
  return Object.assign(ask, { options: () => request });
}
