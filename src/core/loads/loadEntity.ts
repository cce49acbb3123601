import { isEmptyObject } from 'es-toolkit';
import type { EntityName } from '~/core/store/entityBodies';
import { failedResponseOf, isPassing, isUnanswered, NetworkError } from '../http/apiError';
import { camelCaseKeys } from '../http/camelCaseKeys';
import { ERROR_SAVE_KEY, tellFailure } from '../http/failureMessages';
import {
  apiRequest,
  isWrite,
  type RequestConfig,
  type Service,
  type ServiceResponse,
} from '../http/httpClients';
import { isOnline } from '../platform';
import { signOutCount } from '../session/logout';
import { signInAgain } from '../session/signInAgain';
import { selectSession } from '../store/auth';
import { setEntity } from '../store/entities';
import { isKeptOnDevice, keptResponsesRestored } from '../store/keptResponses';
import { requestFailed, requestStarted, requestSucceeded, responseKept } from '../store/services';
import type { AppThunk, StoreState } from '../store/store';
import { within } from '../within';
import { afterPause } from './afterPause';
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
  /** for data that people would not ask for again: repeated until it is answered, without a notice */
  isPersistent?: boolean;
  /** true for what the service tells everybody alike, visitors too */
  isPublic?: boolean;
  /** what an earlier answer still says; all of it without this */
  readKept?: (answer: unknown) => unknown;
}

type Viewer = string | number | undefined;

/** Keeps an answer's body under the key of its request. */
export const cacheServiceResponse =
  (
    name: EntityName,
    { data, config }: ServiceResponse,
    shouldCamelizeKeys = true,
    viewer?: Viewer,
  ): AppThunk =>
  (dispatch) => {
    const key = requestCacheKey({ url: config.url ?? '', params: config.params });
    dispatch(responseKept(name, key, shouldCamelizeKeys ? camelCaseKeys(data) : data, viewer));
  };

/** The response kept for exactly this request, unless another person got it: not every address says who asks. */
function keptFor({ name, url, params }: LoadOptions, { services, auth }: StoreState) {
  const kept = services[name]?.request[requestCacheKey({ url, params })];
  return kept?.viewer === undefined || kept.viewer === auth.session?.userId ? kept : undefined;
}

/** The request whose answer each entity was last filled with. */
const shownRequests = new Map<EntityName, string>();

/** Fills an entity from what was kept; without that it stays as it is. */
const readCachedResponse =
  (options: LoadOptions, isFresh: boolean): AppThunk =>
  (dispatch, getState) => {
    const { name, readKept } = options;
    const kept = keptFor(options, getState());
    if (!kept) return;
    dispatch(setEntity(name, readKept && !isFresh ? readKept(kept.response) : kept.response));
    shownRequests.set(name, requestCacheKey(options));
  };

/**
 * Whether an unanswered read can be served from a kept answer, of this run or an earlier one. A persistent load may
 * show that while the service is down, too.
 */
const canUseKept =
  (error: unknown, options: LoadOptions): AppThunk<Promise<boolean>> =>
  async (_, getState) => {
    const { isPersistent } = options;
    // Offline a screen without data is no failure, unless the load goes on.
    if (error instanceof NetworkError && !isPersistent) return true;
    if (!(isPersistent ? isPassing(error) : isUnanswered(error))) return false;
    await keptResponsesRestored();
    return keptFor(options, getState()) !== undefined;
  };

/** Sees to it that an answer is kept; false when it is an earlier one. */
const obtainAnswer =
  (options: LoadOptions): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const { name, service = apiRequest, shouldCamelizeKeys } = options;
    const { url, params, data, headers, method, needAuth, writes, timeout } = options;
    // Another person may have signed in by the time the answer comes.
    const viewer = options.isPublic ? undefined : selectSession(getState()).userId;
    try {
      if (!isOnline()) throw new NetworkError();
      const request = { url, params, data, headers, method, needAuth, writes, timeout };
      dispatch(cacheServiceResponse(name, await service(request, getState), shouldCamelizeKeys, viewer));
      return true;
    } catch (error) {
      const mayUseKept = options.shouldUseOfflineData !== false && !isWrite(options);
      if (!mayUseKept || !(await dispatch(canUseKept(error, options)))) throw error;
      return false;
    }
  };

interface WaitingScreen {
  name: EntityName;
  /** called when the answer takes long and a kept one shows in its place */
  onKept?: () => void;
}

/** Screens that wait for a load: they show its failure themselves. */
const waitingScreens: WaitingScreen[] = [];
const screensFor = (entity: EntityName) => waitingScreens.filter(({ name }) => name === entity);

/** Runs a load for a screen that shows what becomes of it, so that no notice says the same. */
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

/** How long a page waits for an answer when it can show the kept one. */
const KEPT_AFTER_MS = 5_000;

/** Shows what is kept while the answer is still on its way, unless the same shows already. */
const showKeptMeanwhile =
  (options: LoadOptions): AppThunk =>
  (dispatch, getState) => {
    const { name, isPersistent, shouldUseOfflineData } = options;
    const screens = screensFor(name);
    const isForPage = isPersistent || screens.length > 0;
    const mayUseKept = isKeptOnDevice(name) && shouldUseOfflineData !== false && !isWrite(options);
    if (!isForPage || !mayUseKept || !keptFor(options, getState())) return;
    const isShown = shownRequests.get(name) === requestCacheKey(options);
    if (!isShown || isEmptyObject(getState().entities[name] ?? {}))
      dispatch(readCachedResponse(options, false));
    dispatch(requestSucceeded(name));
    for (const { onKept } of screens) onKept?.();
  };

const newestLoads = new Map<EntityName, symbol>();

/**
 * Asks a service, keeps the answer and fills the entity from what was kept. Without a network, a response kept
 * earlier for the same request serves. Never rejects: the outcome is in the store.
 *
 * Only the newest load of an entity fills it, and none that began before a sign-out: a late answer for another
 * environment or another person is kept but not shown.
 *
 * While an answer takes long, the page shows the one that the device has kept.
 */
export const loadEntity =
  (options: LoadOptions, tries = 0): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { name, isPersistent } = options;
    const thisLoad = Symbol(name);
    newestLoads.set(name, thisLoad);
    const signOutsBefore = signOutCount();
    const isNewest = () => newestLoads.get(name) === thisLoad;
    const isSameSession = () => signOutCount() === signOutsBefore;

    function tryLater() {
      const body = getState().entities[name];
      afterPause(tries, () => {
        const now = getState().entities[name];
        // The entity was emptied since, so the answer is not needed.
        const isEmptied = now !== body && Object.keys(now as object).length === 0;
        // Nothing waits for a further try, so it takes the time it needs.
        if (isNewest() && isSameSession() && !isEmptied)
          dispatch(loadEntity({ ...options, timeout: undefined }, tries + 1));
      });
    }

    // What shows in place of the answer stays until there is one.
    if (tries === 0) dispatch(requestStarted(name));
    try {
      const answer = dispatch(obtainAnswer(options));
      const isLate =
        tries === 0 &&
        !(await within(
          KEPT_AFTER_MS,
          answer.then(() => true),
        ));
      if (isLate && isNewest() && isSameSession()) dispatch(showKeptMeanwhile(options));
      const isFresh = await answer;
      if (isNewest() && isSameSession()) dispatch(readCachedResponse(options, isFresh));
      if (isNewest()) dispatch(requestSucceeded(name));
      if (isPersistent && !isFresh) tryLater();
    } catch (error) {
      if (isNewest()) dispatch(requestFailed(name, error));
      // The answer belongs to a session that has ended.
      if (!isSameSession()) return;
      if (failedResponseOf(error).status === 401) {
        dispatch(signInAgain());
        return;
      }
      if (isPersistent) {
        if (isPassing(error)) tryLater();
        return;
      }
      if (options.disableErrorMessage) return;
      if (isWrite(options)) await dispatch(tellFailure(error, ERROR_SAVE_KEY));
      // A newer load makes a failed read pointless to tell of.
      else if (isNewest() && screensFor(name).length === 0)
        await dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
    }
  };
