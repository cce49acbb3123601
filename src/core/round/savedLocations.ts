import { delay } from 'es-toolkit';
import { getGeneralCatchError } from '../errors';
import { failedResponseOf, isPassing, NetworkError } from '../http/apiError';
import { webServiceRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { addNotificationWarning } from '../notices';
import { isOnline } from '../platform';
import { runningTime } from '../runningTime';
import { signInAgain } from '../session/signInAgain';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { showAlert } from '../store/ui';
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
/** The shortest time in which people go to another device, make progress there and come back. */
const AWAY_MS = 30_000;

/** Activities with a state on its way. */
const underWay = new Set<string>();
/** When the service last told its state, by activity. */
const seenAt = new Map<string, number>();
/** The same for the state from which a player has begun and saved none since. */
const begunAt = new Map<string, number>();
/** How far the player on this page has come, by activity. Other tabs keep their states at the same place. */
const cameTo = new Map<string, string | undefined>();
/** Activities that went on elsewhere since their player began here. */
const leftBehind = new Set<string>();

/** The learner has been told that states are not getting through, and none has since. */
let isTold = false;

const tellOnce =
  (key: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (isTold) return;
    isTold = true;
    dispatch(addNotificationWarning(await dispatch(translateAsync(key))));
  };

/**
 * The state from which a player goes on. `atService` is that of the module as it was loaded at `loadedAt`: it may be older
 * than what was made here since, or newer when the learner was at another device.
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

/** In a dialog, which waits until the learner is back from the other device. */
const tellElsewhere = (): AppThunk<Promise<void>> => async (dispatch) => {
  dispatch(showAlert({ message: await dispatch(translateAsync('vyx.ui.stateelsewhere')) }));
};

/** A player that goes on from an older state than the newest is not heard until it begins anew. */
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
 * Loads the state that another device may have stored. It replaces the one here, except in a player that has just
 * begun, which takes over: the other device may still save although its user has left, such as a story whose clock
 * runs.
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

/** Whether an answer comes from a player that is not heard any more; the learner is told so. */
export const isLeftBehind =
  (ids: LocationIds): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const key = locationKey(ids);
    if (leftBehind.has(key)) await dispatch(tellElsewhere());
    else if (hasGoneOnInOtherTab(ids)) await dispatch(leaveBehind(key));
    else if (cameTo.has(key)) await dispatch(lookElsewhere(ids)).catch(getGeneralCatchError);
    return leftBehind.has(key);
  };

/** Nothing is left to be done about this state. A newer one may wait already. */
function noteSettled(ids: LocationIds, location: string) {
  if (unsentLocation(ids) === location) keepLocation(ids, location, { isUnsent: false });
}

/** Brings the service one state; tells whether that is all there is to do about it. */
const postLocation =
  (ids: LocationIds, location: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    try {
      if (!isOnline()) throw new NetworkError();
      await dispatch(lookElsewhere(ids));
      // Another state may have taken its place meanwhile.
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
      // What the service refuses now, it would refuse at every later visit.
      const isRefused = !isPassing(error);
      if (isRefused) noteSettled(ids, location);
      await dispatch(tellOnce(isRefused ? 'vyx.ui.statelost' : 'vyx.ui.statenotsaved'));
      return isRefused;
    }
  };

/**
 * Sends what the service does not have of an activity. One state travels at a time, then the newest; one that fails is
 * sent again for as long as its owner is signed in, also after they have left the module.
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

/** Keeps the state of a course, a video or a game, to go on from there another time. */
export const setCompetitionRoundAnswerLocation =
  (ids: LocationIds, location: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const key = locationKey(ids);
    if (hasGoneOnInOtherTab(ids)) await dispatch(leaveBehind(key));
    if (leftBehind.has(key)) return;
    // Players may save on the way out what they have just saved.
    if (location !== newestLocation(ids)) keepLocation(ids, location, { isUnsent: true });
    cameTo.set(key, location);
    await dispatch(sendNewest(ids));
  };

/** Sends what an earlier visit could not. */
export const sendUnsentLocations = (): AppThunk<Promise<unknown>> => (dispatch, getState) =>
  Promise.all(listUnsentLocations(selectIdentity(getState())).map((ids) => dispatch(sendNewest(ids))));
