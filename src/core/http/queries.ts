import type { AppThunk } from '../store/store';
import { apiRequest, isWrite, type RequestConfig } from './httpClients';
import { ERROR_SAVE_KEY, handleRequestError } from './saves';

interface QueryNotices {
  /** the screen tells of a failure itself */
  silent?: boolean;
}

/** Asks the REST API for something that stays outside the store; a failure raises notices and rejects. */
export const query =
  <Body>(request: RequestConfig, { silent = false }: QueryNotices = {}): AppThunk<Promise<Body>> =>
  async (dispatch, getState) => {
    try {
      return (await apiRequest<Body>(request, getState)).data;
    } catch (error) {
      if (silent) throw error;
      return handleRequestError(error, dispatch, isWrite(request) ? ERROR_SAVE_KEY : 'vyx.ui.loadfailed');
    }
  };
