import { delay } from 'es-toolkit';
import { isOnline } from '../device/platform';
import { failedResponseOf, isPassing, NetworkError } from '../http/apiError';
import { getGeneralCatchError } from '../http/errors';
import { webServiceRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { addNotificationWarning } from '../notifications/notices';
import { signInAgain } from '../session/signInAgain';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { showAlert } from '../store/ui';
import { runningTime } from '../time/runningTime';
import { translateAsync } from '../translation/translate';
import {
  isFromElsewhere,
  keepLocation,
  type LocationIds,
  listUnsentLocations,
  locationKey,
  newestLocation,
  unsentLocation,
} from './keptLocations';
import { loadActivityAsync } from './loads';

const RETRY_MS = 5000;
const LONGEST_PAUSE_MS = 30_000;
/** Nobody changes to another device, makes progress there and comes back in less time. */
const AWAY_MS = 30_000;

/** Activities whose state is being sent. */
const underWay = new Set<string>();
/** When the service last reported an activity's state, as `runningTime`. */
const seenAt = new Map<string, number>();
/** When the state was loaded from which a player has started, until the player's next state is saved. */
const begunAt = new Map<string, number>();
/** The last state of each player on this page. States on the device may come from other tabs. */
const cameTo = new Map<string, string | undefined>();
/** Activities that have continued on another device or in another tab since their player started here. */
const leftBehind = new Set<string>();

/** Whether the learner knows that states are not being saved. Reset once one is. */
let isTold = false;

const tellOnce =
  (key: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (isTold) return;
    isTold = true;
    dispatch(addNotificationWarning(await dispatch(translateAsync(key))));
  };

/**
 * The state from which a player starts: the service's `atService`, loaded at `loadedAt`, or a newer one from
 * this device.
 */
export function beginFromLocation(ids: LocationIds, atService = '', loadedAt = 0): string | undefined {
  const key = locationKey(ids);
  leftBehind.delete(key);
  begunAt.set(key, Math.max(loadedAt, seenAt.get(key) ?? 0));
  if (isFromElsewhere(ids, atService)) keepLocation(ids, atService, { isUnsent: false });
  const location = newestLocation(ids);
  cameTo.set(key, location);
  return location;
}

/** An alert, because a notice would be gone before the learner comes back from the other device. */
const tellElsewhere = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(showAlert({ message: await dispatch(translateAsync('vyx.ui.stateelsewhere')) }));
};

/** Ignores a player with an outdated state until it starts again. */
const leaveBehind =
  (key: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!cameTo.has(key) || leftBehind.has(key)) return;
    leftBehind.add(key);
    await dispatch(tellElsewhere());
  };

function hasGoneOnInOtherTab(ids: LocationIds): boolean {
  const newest = newestLocation(ids);
  const key = locationKey(ids);
  return cameTo.has(key) && newest !== undefined && newest !== cameTo.get(key);
}

/**
 * Looks for a newer state from another device. A player that has just started takes over instead: the other
 * device may still save although nobody uses it.
 */
const lookElsewhere =
  (ids: LocationIds): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const key = locationKey(ids);
    if (runningTime() - (begunAt.get(key) ?? 0) < AWAY_MS) return;
    const { location } = (await dispatch(loadActivityAsync(ids))) ?? {};
    seenAt.set(key, runningTime());
    if (!location || !isFromElsewhere(ids, location)) return;
    keepLocation(ids, location, { isUnsent: false });
    await dispatch(leaveBehind(key));
  };

/** Whether to ignore an answer because its player has an outdated state. Tells the learner if so. */
export const isLeftBehind =
  (ids: LocationIds): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const key = locationKey(ids);
    if (leftBehind.has(key)) await dispatch(tellElsewhere());
    else if (hasGoneOnInOtherTab(ids)) await dispatch(leaveBehind(key));
    else if (cameTo.has(key)) await dispatch(lookElsewhere(ids)).catch(getGeneralCatchError);
    return leftBehind.has(key);
  };

/** Marks a state as sent, unless a newer one already waits. */
function noteSettled(ids: LocationIds, location: string) {
  if (unsentLocation(ids) === location) keepLocation(ids, location, { isUnsent: false });
}

/** Sends one state. Returns false if it should be sent again. */
const postLocation =
  (ids: LocationIds, location: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    try {
      if (!isOnline()) throw new NetworkError();
      await dispatch(lookElsewhere(ids));
      // `lookElsewhere` takes time: a newer state may have replaced this one.
      if (unsentLocation(ids) !== location) return true;
      await webServiceRequest(
        {
          url: '/setLocation.aspx',
          method: 'post',
          params: { ...ids, time: 0, returnFormat: 'json' },
          data: new URLSearchParams({ xmlData: location }),
        },
        getState,
      );
      isTold = false;
      begunAt.delete(locationKey(ids));
      noteSettled(ids, location);
      return true;
    } catch (error) {
      if (failedResponseOf(error).status === 401) {
        dispatch(signInAgain());
        return false;
      }
      // A refused state would be refused at every later visit, too.
      const isRefused = !isPassing(error);
      if (isRefused) noteSettled(ids, location);
      await dispatch(tellOnce(isRefused ? 'vyx.ui.statelost' : 'vyx.ui.statenotsaved'));
      return isRefused;
    }
  };

/**
 * Sends an activity's states one after the other, always the newest. Tries again after failures while its
 * owner is signed in, even after they have left the module.
 */
const sendNewest =
  (ids: LocationIds): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const key = locationKey(ids);
    if (underWay.has(key)) return;
    underWay.add(key);
    const isSignedIn = () => sameId(selectIdentity(getState()).userId, ids.userId);
    let pause = 0;
    for (
      let newest = unsentLocation(ids);
      newest !== undefined && isSignedIn();
      newest = unsentLocation(ids)
    ) {
      if (await dispatch(postLocation(ids, newest))) {
        pause = 0;
      } else {
        pause = Math.min(pause + RETRY_MS, LONGEST_PAUSE_MS);
        await delay(pause);
      }
    }
    underWay.delete(key);
  };

/** Saves the state from which a course, a video or a game resumes. */
export const setCompetitionRoundAnswerLocation =
  (ids: LocationIds, location: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const key = locationKey(ids);
    if (hasGoneOnInOtherTab(ids)) await dispatch(leaveBehind(key));
    if (leftBehind.has(key)) return;
    // Players often save an unchanged state again when they close.
    if (location !== newestLocation(ids)) keepLocation(ids, location, { isUnsent: true });
    cameTo.set(key, location);
    await dispatch(sendNewest(ids));
  };

/** Sends states that an earlier visit could not send. */
export const sendUnsentLocations = (): AppThunk<Promise<unknown>> => (dispatch, getState) =>
  Promise.all(listUnsentLocations(selectIdentity(getState())).map((ids) => dispatch(sendNewest(ids))));
