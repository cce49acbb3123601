import type { AppThunk } from '../store/store';
import { apiRequest, type RequestConfig } from './httpClients';
import { handleRequestError } from './saves';

/** Asks the REST API for something that stays outside the store; a failure raises notices and rejects. */
export const query =
  <Body>(request: RequestConfig): AppThunk<Promise<Body>> =>
  async (dispatch, getState) => {
    try {
      return (await apiRequest<Body>(request, getState)).data;
    } catch (error) {
      return handleRequestError(error, dispatch);
    }
  };
