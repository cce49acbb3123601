import { delay } from 'es-toolkit';
import { failedResponseOf, isPassing, NetworkError } from '../http/apiError';
import { webServiceRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { addNotificationWarning } from '../notices';
import { isOnline } from '../platform';
import { signInAgain } from '../session/signInAgain';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import {
  forgetUnsentLocation,
  keepUnsentLocation,
  type LocationIds,
  listUnsentLocations,
  locationKey,
  unsentLocation,
} from './unsentLocations';

const RETRY_MS = 5000;
const LONGEST_PAUSE_MS = 30_000;

/** Activities with a state on its way. */
const underWay = new Set<string>();

/** The learner has been told that states are not getting through, and none has since. */
let isTold = false;

const tellOnce =
  (key: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (isTold) return;
    isTold = true;
    dispatch(addNotificationWarning(await dispatch(translateAsync(key))));
  };

/** Posts one state; tells whether that is all there is to do about it. */
const postLocation =
  (ids: LocationIds, location: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    try {
      if (!isOnline()) throw new NetworkError();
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
      return true;
    } catch (error) {
      if (failedResponseOf(error).status === 401) {
        dispatch(signInAgain());
        return false;
      }
      // What the service refuses now, it would refuse at every later visit.
      const isRefused = !isPassing(error);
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
        if (unsentLocation(ids) === newest) forgetUnsentLocation(ids);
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
  (dispatch) => {
    keepUnsentLocation(ids, location);
    return dispatch(sendNewest(ids));
  };

/** Sends what an earlier visit could not. */
export const sendUnsentLocations = (): AppThunk<Promise<unknown>> => (dispatch, getState) =>
  Promise.all(listUnsentLocations(selectIdentity(getState())).map((ids) => dispatch(sendNewest(ids))));
