import { camelCaseKeys } from '../http/camelCaseKeys';
import { apiRequest } from '../http/httpClients';
import { setEntity } from '../store/entities';
import type { AppThunk } from '../store/store';
import type { Load } from './defineLoad';

/**
 * Loads data and returns the actions that will put them into the store. Rejects if any load fails, even if an
 * older response is stored.
 */
export const fetchBeside =
  (loads: Load[]): AppThunk<Promise<ReturnType<typeof setEntity>[]>> =>
  (_, getState) =>
    Promise.all(
      loads.map(async (load) => {
        const { name, service = apiRequest, shouldCamelizeKeys = true, ...options } = load.options();
        const { url, params, data, headers, method, needAuth, writes, timeout } = options;
        const request = { url, params, data, headers, method, needAuth, writes, timeout };
        const response = await service(request, getState);
        return setEntity(name, shouldCamelizeKeys ? camelCaseKeys(response.data) : response.data);
      }),
    );
