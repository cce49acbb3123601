import { isEmptyObject } from 'es-toolkit';
import type { EntityName } from '~/core/store/entityBodies';
import { isOnline } from '../device/platform';
import { failedResponseOf, gotNoResponse, mayLoadLater, NetworkError } from '../http/apiError';
import { camelCaseKeys } from '../http/camelCaseKeys';
import {
  apiRequest,
  isWrite,
  type RequestConfig,
  type Service,
  type ServiceResponse,
} from '../http/httpClients';
import { signOutCount } from '../session/logout';
import { signInAgain } from '../session/signInAgain';
import { selectIsLoggedIn, selectSession } from '../store/auth';
import { setEntity } from '../store/entities';
import { isKeptOnDevice, keptResponsesRestored } from '../store/keptResponses';
import { requestFailed, requestStarted, requestSucceeded, responseKept } from '../store/services';
import type { AppThunk, StoreState } from '../store/store';
import { within } from '../time/within';
import { afterPause } from './afterPause';
import { ERROR_SAVE_KEY, tellFailure } from './failureMessages';
import { requestCacheKey } from './requestKey';

export { NetworkError };

export interface LoadOptions extends Omit<RequestConfig, 'responseType' | 'onUploadProgress'> {
  name: EntityName;
  service?: Service;
  /** false to keep the response's field names unchanged, as legacy services need */
  shouldCamelizeKeys?: boolean;
  /** false if a stored earlier response must not be shown when the service is slow or can't be reached */
  shouldUseOfflineData?: boolean;
  /** true if the screen shows failures itself */
  disableErrorMessage?: boolean;
  /**
   * true to repeat a failed load without notices until it succeeds, for data that people would not request
   * again
   */
  isPersistent?: boolean;
  /** true for responses that are the same for everybody, including visitors */
  isPublic?: boolean;
  /**
   * another request for the same data, which the application sends when it starts. The response is kept for
   * that request, so that the application shows it when it starts offline.
   */
  keptAs?: Pick<RequestConfig, 'url' | 'params'>;
  /** whether a stored response may be shown while the new one is on its way; by default it may */
  mayShowMeanwhile?: (kept: unknown) => boolean;
  /** adapts a stored response before it is shown, for example to the time that has passed since */
  readKept?: (response: unknown) => unknown;
}

const keyOf = (options: LoadOptions) => requestCacheKey(options.keptAs ?? options);

/**
 * Stores the body of a response under the load's own request. The request in `config` of the response may be
 * another load's, because equal requests share one response.
 */
const cacheServiceResponse =
  (options: LoadOptions, { data }: ServiceResponse, viewer?: string | number): AppThunk =>
  (dispatch) => {
    const { name, shouldCamelizeKeys = true } = options;
    const body = shouldCamelizeKeys ? camelCaseKeys(data) : data;
    dispatch(responseKept(name, keyOf(options), body, viewer));
  };

/**
 * Returns the stored response to this request. Other people's responses are ignored, because not every
 * address names the person.
 */
function keptFor(options: LoadOptions, { services, auth }: StoreState) {
  const kept = services[options.name]?.request[keyOf(options)];
  return kept?.viewer === undefined || kept.viewer === auth.session?.userId ? kept : undefined;
}

/** An entity is a named part of the store. For each one, keeps the request whose response it holds now. */
const shownRequests = new Map<EntityName, string>();

/** Whether the store now holds the response to this request. */
export const isShown = (options: LoadOptions) => shownRequests.get(options.name) === keyOf(options);

/** Copies the kept response to this request, if there is one, to the part of the store that screens read. */
const readCachedResponse =
  (options: LoadOptions, isFresh: boolean): AppThunk =>
  (dispatch, getState) => {
    const { name, readKept } = options;
    const kept = keptFor(options, getState());
    if (!kept) return;
    dispatch(setEntity(name, readKept && !isFresh ? readKept(kept.response) : kept.response));
    shownRequests.set(name, keyOf(options));
  };

/**
 * Whether an earlier response may be shown after a failed request. Without a connection, every load may show
 * one; after an error of the service, only loads with `isPersistent`, which are repeated.
 */
const canUseKept =
  (error: unknown, options: LoadOptions): AppThunk<Promise<boolean>> =>
  async (_, getState) => {
    const { isPersistent } = options;
    // Without a network, a load does not count as failed, even if no earlier response is stored. Loads with
    // `isPersistent` must fail, because only failed loads are repeated.
    if (error instanceof NetworkError && !isPersistent) return true;
    const isUnavailable = isPersistent ? mayLoadLater(error) : gotNoResponse(error);
    if (!isUnavailable || failedResponseOf(error).status === 401) return false;
    await keptResponsesRestored();
    return keptFor(options, getState()) !== undefined;
  };

/**
 * Sends the request and keeps its response. Returns false if the request has failed, but an earlier response
 * can be shown instead.
 */
const obtainResponse =
  (options: LoadOptions): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { service = apiRequest, url, params, data, headers, method, needAuth, writes, timeout } = options;
    // The signed-in person is read before the request, because another one may have signed in when the
    // response arrives.
    const viewer = options.isPublic ? undefined : selectSession(getState()).userId;
    try {
      if (!isOnline()) throw new NetworkError();
      const request = { url, params, data, headers, method, needAuth, writes, timeout };
      dispatch(cacheServiceResponse(options, await service(request, getState), viewer));
      return true;
    } catch (error) {
      const mayUseKept = options.shouldUseOfflineData !== false && !isWrite(options);
      if (!mayUseKept || !(await dispatch(canUseKept(error, options)))) throw error;
      return false;
    }
  };

interface WaitingScreen {
  name: EntityName;
  /** called when a stored response is shown because the new one takes long */
  onKept?: () => void;
}

/** Screens that are waiting for data. They show a failure themselves, so no notice is needed. */
const waitingScreens: WaitingScreen[] = [];
const screensFor = (entity: EntityName) => waitingScreens.filter(({ name }) => name === entity);

/** Runs a load for a screen that shows failures itself, so that people do not also get a notice. */
export const shownByScreen =
  (name: EntityName, load: AppThunk<Promise<unknown>>, onKept?: () => void): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const screen = { name, onKept };
    waitingScreens.push(screen);
    try {
      await dispatch(load);
    } finally {
      waitingScreens.splice(waitingScreens.indexOf(screen), 1);
    }
  };

/** After this time without a response, a page shows the stored one. */
const KEPT_AFTER_MS = 5_000;

/** Shows the stored response while the new one is still on its way. */
const showKeptMeanwhile =
  (options: LoadOptions): AppThunk =>
  (dispatch, getState) => {
    const { name, isPersistent, shouldUseOfflineData } = options;
    const screens = screensFor(name);
    const isForPage = isPersistent || screens.length > 0;
    const mayUseKept = isKeptOnDevice(name) && shouldUseOfflineData !== false && !isWrite(options);
    const kept = keptFor(options, getState());
    if (!isForPage || !mayUseKept || !kept || options.mayShowMeanwhile?.(kept.response) === false) return;
    if (!isShown(options) || isEmptyObject(getState().entities[name] ?? {}))
      dispatch(readCachedResponse(options, false));
    dispatch(requestSucceeded(name));
    for (const { onKept } of screens) onKept?.();
  };

const newestLoads = new Map<EntityName, symbol>();

/**
 * Loads data into the store, or shows an earlier response if the service is slow or the device offline. Never
 * rejects, because failures are in the store, too.
 */
export const loadEntity =
  (options: LoadOptions, tries = 0): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { name, isPersistent } = options;
    const thisLoad = Symbol(name);
    newestLoads.set(name, thisLoad);
    const signOutsBefore = signOutCount();
    // Only the newest load for `name` may change the store, and none that began before a sign-out.
    const isNewest = () => newestLoads.get(name) === thisLoad;
    const isSameSession = () => signOutCount() === signOutsBefore;

    function tryLater() {
      const body = getState().entities[name];
      afterPause(tries, () => {
        const now = getState().entities[name];
        // Screens empty their part of the store when they close. Nobody needs the data then, so the load is
        // not repeated.
        const isEmptied = now !== body && Object.keys(now as object).length === 0;
        // No screen waits for a repeated load, so the load's own time limit does not apply.
        if (isNewest() && isSameSession() && !isEmptied)
          dispatch(loadEntity({ ...options, timeout: undefined }, tries + 1));
      });
    }

    // Repeated loads show no spinner, because people may already see the stored response.
    if (tries === 0) dispatch(requestStarted(name));
    try {
      const fetching = dispatch(obtainResponse(options));
      const isLate =
        tries === 0 &&
        !(await within(
          KEPT_AFTER_MS,
          fetching.then(() => true),
        ));
      if (isLate && isNewest() && isSameSession()) dispatch(showKeptMeanwhile(options));
      const isFresh = await fetching;
      if (isNewest() && isSameSession()) dispatch(readCachedResponse(options, isFresh));
      if (isNewest()) dispatch(requestSucceeded(name));
      if (isPersistent && !isFresh) tryLater();
    } catch (error) {
      if (isNewest()) dispatch(requestFailed(name, error));
      if (!isSameSession()) return;
      if (failedResponseOf(error).status === 401 && selectIsLoggedIn(getState())) {
        dispatch(signInAgain());
        return;
      }
      if (isPersistent) {
        if (mayLoadLater(error)) tryLater();
        return;
      }
      if (options.disableErrorMessage) return;
      if (isWrite(options)) await dispatch(tellFailure(error, ERROR_SAVE_KEY));
      else if (isNewest() && screensFor(name).length === 0)
        await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
    }
  };
