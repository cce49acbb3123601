import { camelCaseKeys } from '../http/camelCaseKeys';
import { apiRequest } from '../http/httpClients';
import { setEntity } from '../store/entities';
import type { AppThunk } from '../store/store';
import type { Load } from './defineLoad';

/**
 * Asks the services what loads would ask, and gives the actions that bring the store up to date. Until these are
 * dispatched, screens stay as they are; kept answers don't count. Rejects with the first failure, which the caller
 * reports.
 */
export const askBeside =
  (loads: Load[]): AppThunk<Promise<ReturnType<typeof setEntity>[]>> =>
  (_, getState) =>
    Promise.all(
      loads.map(async (load) => {
        const { name, service = apiRequest, shouldCamelizeKeys = true, ...options } = load.options();
        const { url, params, data, headers, method, needAuth, writes, timeout } = options;
        const request = { url, params, data, headers, method, needAuth, writes, timeout };
        const answer = await service(request, getState);
        return setEntity(name, shouldCamelizeKeys ? camelCaseKeys(answer.data) : answer.data);
      }),
    );
