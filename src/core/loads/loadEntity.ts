import type { AxiosResponse } from 'axios';
import type { EntityName } from '~/data/entityNames';
import { failedResponseOf, isPassing, isUnanswered, NetworkError } from '../http/apiError';
import { camelCaseKeys } from '../http/camelCaseKeys';
import { apiRequest, isWrite, type RequestConfig, type Service } from '../http/httpClients';
import { addNotificationError } from '../notices';
import { isOnline } from '../platform';
import { logout, signOutCount } from '../session/logout';
import { setEntity } from '../store/entities';
import { keptResponsesRestored } from '../store/keptResponses';
import { requestFailed, requestStarted, requestSucceeded, responseKept } from '../store/services';
import type { AppThunk } from '../store/store';
import { requestCacheKey } from './requestKey';

export { NetworkError };

export interface LoadOptions extends Omit<RequestConfig, 'responseType' | 'onUploadProgress'> {
  name: EntityName;
  service?: Service;
  /** false keeps the answer's own keys, as every legacy answer needs */
  shouldCamelizeKeys?: boolean;
  /** false for what a kept response must not answer */
  shouldUseOfflineData?: boolean;
  /** true where the screen tells of the failure itself */
  disableErrorMessage?: boolean;
  /** for what nobody would miss and ask for again: tried until it is answered, without a notice */
  isPersistent?: boolean;
}

/** Keeps an answer's body under the key of its request. */
export const cacheServiceResponse =
  (name: EntityName, { data, config }: AxiosResponse, shouldCamelizeKeys = true): AppThunk =>
  (dispatch) => {
    const key = requestCacheKey({ url: config.url ?? '', params: config.params });
    dispatch(responseKept(name, key, shouldCamelizeKeys ? camelCaseKeys(data) : data));
  };

/** Fills an entity from the response kept for exactly this request; without one it stays as it is. */
export const readCachedResponse =
  (name: EntityName, url: string, params: RequestConfig['params']): AppThunk =>
  (dispatch, getState) => {
    const kept = getState().services[name]?.request[requestCacheKey({ url, params })];
    if (kept) dispatch(setEntity(name, kept.response));
  };

/** Whether a read that found nobody can be answered from what was kept, in this run or an earlier one. */
const canUseKept =
  (error: unknown, { name, url, params }: LoadOptions): AppThunk<Promise<boolean>> =>
  async (_, getState) => {
    if (!isUnanswered(error)) return false;
    await keptResponsesRestored();
    return requestCacheKey({ url, params }) in (getState().services[name]?.request ?? {});
  };

const newestLoads = new Map<EntityName, symbol>();

/** Waits before the further tries of a persistent load; the last one holds for all that follow. */
const PAUSES_MS = [2_000, 5_000, 15_000, 60_000];
/** So long the page waits for the answer to a persistent load before it shows what it has. */
const PATIENCE_MS = 20_000;

/**
 * Asks a service, keeps the answer and fills the entity from what was kept. Without a network, a response kept
 * earlier for the same request serves. Never rejects: the outcome is in the store.
 *
 * Only the newest load of an entity fills it, and none that began before a sign-out: a late answer for another
 * environment or another person is kept but not shown.
 */
export const loadEntity =
  (options: LoadOptions, tries = 0): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { name, service = apiRequest, shouldCamelizeKeys, disableErrorMessage, isPersistent } = options;
    const { url, params, data, headers, method, needAuth, writes } = options;
    const timeout = isPersistent ? PATIENCE_MS : undefined;
    const mayUseKept = options.shouldUseOfflineData !== false && !isWrite(options);

    const thisLoad = Symbol(name);
    newestLoads.set(name, thisLoad);
    const signOutsBefore = signOutCount();
    const isNewest = () => newestLoads.get(name) === thisLoad;
    const tryLater = () => {
      const before = getState().entities[name];
      // Whoever has emptied the entity since has no use for it.
      const isWanted = () =>
        isNewest() && signOutCount() === signOutsBefore && getState().entities[name] === before;
      const pause = PAUSES_MS[Math.min(tries, PAUSES_MS.length - 1)];
      setTimeout(() => isWanted() && dispatch(loadEntity(options, tries + 1)), pause);
    };

    // What shows in place of the answer stays until there is one.
    if (tries === 0) dispatch(requestStarted(name));
    try {
      if (isOnline()) {
        try {
          const request = { url, params, data, headers, method, needAuth, writes, timeout };
          const answer = await service(request, getState);
          dispatch(cacheServiceResponse(name, answer, shouldCamelizeKeys));
        } catch (error) {
          if (!mayUseKept || !(await dispatch(canUseKept(error, options)))) throw error;
        }
      } else {
        const error = new NetworkError();
        if (!mayUseKept || (isPersistent && !(await dispatch(canUseKept(error, options))))) throw error;
      }
      if (isNewest() && signOutCount() === signOutsBefore) dispatch(readCachedResponse(name, url, params));
      if (isNewest()) dispatch(requestSucceeded(name));
    } catch (error) {
      if (isNewest()) dispatch(requestFailed(name, error));
      // An answer to somebody who has signed out since is nobody's business any more.
      if (signOutCount() !== signOutsBefore) return;
      if (failedResponseOf(error).status === 401) dispatch(logout());
      else if (isPersistent) {
        if (isPassing(error)) tryLater();
        return;
      }
      // A newer load makes a failed read pointless to tell of, but never a failed change.
      if ((isNewest() || isWrite(options)) && !disableErrorMessage) {
        dispatch(addNotificationError(error instanceof Error ? error.message : String(error)));
      }
    }
  };
