import { delay } from 'es-toolkit';
import { failedResponseOf } from '../http/apiError';
import { webServiceRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { addNotificationWarning } from '../notices';
import { isOnline } from '../platform';
import { signInAgain } from '../session/signInAgain';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import type { AttemptIds } from './attemptRecords';

type LocationIds = Required<AttemptIds>;

const RETRY_MS = 5000;
const LONGEST_PAUSE_MS = 30_000;

/** States that the service does not have yet, by attempt and activity. */
const unsent = new Map<string, string>();
const keyOf = ({ attemptId, activityId }: LocationIds) => `${attemptId}_${activityId}`;

/** What was saved last of an activity, as long as the service does not have it. */
export const unsentLocation = (ids: LocationIds) => unsent.get(keyOf(ids));

/** The learner has been told that states are not getting through, and none has since. */
let isTold = false;

const tellOnce = (): AppThunk<Promise<void>> => async (dispatch) => {
  if (isTold) return;
  isTold = true;
  dispatch(addNotificationWarning(await dispatch(translateAsync('vyx.ui.statenotsaved'))));
};

/** Posts one state; tells whether the service has it. */
const postLocation =
  (ids: LocationIds, location: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    try {
      if (!isOnline()) throw new Error('There is no network.');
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
      if (failedResponseOf(error).status === 401) dispatch(signInAgain());
      else await dispatch(tellOnce());
      return false;
    }
  };

/**
 * Keeps the state of a course, a video or a game, to go on from there another time. One state of an activity travels
 * at a time, then the newest; one that fails is sent again for as long as its owner is signed in, also after they have
 * left the module.
 */
export const setCompetitionRoundAnswerLocation =
  (ids: LocationIds, location: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const key = keyOf(ids);
    const isUnderWay = unsent.has(key);
    unsent.set(key, location);
    if (isUnderWay) return;

    const isSignedIn = () => sameId(selectIdentity(getState()).userId, ids.userId);
    let pause = 0;
    while (isSignedIn() && unsent.has(key)) {
      const newest = unsent.get(key) as string;
      if (await dispatch(postLocation(ids, newest))) {
        pause = 0;
        if (unsent.get(key) === newest) unsent.delete(key);
      } else {
        pause = Math.min(pause + RETRY_MS, LONGEST_PAUSE_MS);
        await delay(pause);
      }
    }
    unsent.delete(key);
  };
