import { delay, pick } from 'es-toolkit';
import { isOnline } from '../device/platform';
import { failedResponseOf, isPassing, NetworkError } from '../http/apiError';
import { webServiceRequest } from '../http/httpClients';
import { sameId } from '../legacy';
import { logFailure } from '../log';
import { addNotificationWarning } from '../notifications/notices';
import { isSignedIn } from '../session/isSignedIn';
import { signInAgain } from '../session/signInAgain';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { showAlert } from '../store/ui';
import { runningTime } from '../time/runningTime';
import { translateAsync } from '../translation/translate';
import { selectCurrentRound } from './currentRound';
import {
  isFromElsewhere,
  keepLocation,
  type LocationIds,
  listUnsentLocations,
  locationKey,
  newestLocation,
  unsentLocation,
} from './keptLocations';
import { loadActivityAsync, refreshRound } from './loads';
import { findOfflineAnswer } from './offlineAnswers';

const RETRY_MS = 5000;
const LONGEST_PAUSE_MS = 30_000;
/**
 * For this long after a save, later states of the activity are sent without asking the service for progress
 * on another device: nobody can continue there and come back so quickly.
 */
const AWAY_MS = 30_000;
/**
 * Time between a player's first outdated state and its restart. A result that the player reports in this time
 * counts: courses and games save a last state just before their result.
 */
const RESULT_MS = 5000;

/** An activity that is open in a player on this page. */
interface Run {
  /** The player's newest state. The device may hold another one, from another tab or from the service. */
  location: string | undefined;
  /**
   * Set once the learner has continued the activity on another device or tab. This player's states are then
   * ignored. Resolves with true if the player has to start anew.
   */
  outdated?: Promise<boolean>;
  /**
   * Whether the player has reported the activity's result, such as a score. Afterwards, the player need not
   * start anew if the learner continues on another device.
   */
  isOver: boolean;
}

const runs = new Map<string, Run>();
/** When this page and the service last had the same state of an activity, on a clock that never goes back. */
const sameAt = new Map<string, number>();
/** Activities whose state is being sent. */
const underWay = new Set<string>();

/** Places where an activity is open: on the page, or as a course in a window of its own. */
const openPlaces = new Set<{ key: string }>();

/** Notes that an activity is open. Returns a function to call when it closes. */
export function noteOpen(activity: Pick<LocationIds, 'attemptId' | 'activityId'>): () => void {
  const place = { key: locationKey(activity) };
  openPlaces.add(place);
  return () => void openPlaces.delete(place);
}

const isOpen = (key: string) => [...openPlaces].some((place) => place.key === key);

/**
 * Whether the learner has been told that progress is not being saved. Reset after the next successful save.
 */
let isTold = false;

const tellOnce =
  (key: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (isTold) return;
    isTold = true;
    dispatch(addNotificationWarning(await dispatch(translateAsync(key))));
  };

function startRun(ids: LocationIds): Run {
  const run = { location: newestLocation(ids), isOver: false };
  runs.set(locationKey(ids), run);
  return run;
}

/**
 * Returns the entry of an activity in `runs`. Creates a missing one, because a course's window can stay open
 * while this page is reloaded.
 */
const runOf = (ids: LocationIds) => runs.get(locationKey(ids)) ?? startRun(ids);

/**
 * The state from which a player starts: the service's `atService`, or a newer one from this device. `isOver`
 * means that the activity is done and only looked at.
 */
export function beginFromLocation(ids: LocationIds, atService = '', isOver = false): string | undefined {
  const key = locationKey(ids);
  if (isFromElsewhere(ids, atService)) keepLocation(ids, atService, { isUnsent: false, isOver });
  if (runs.get(key)?.outdated) sameAt.set(key, runningTime());
  return startRun(ids).location;
}

/** Whether a state may be sent without first checking for progress on another device or tab. */
const isInStep = (ids: LocationIds) => runningTime() - (sameAt.get(locationKey(ids)) ?? 0) < AWAY_MS;

/**
 * Remembers that the player has reported its result. A result always counts, even after progress on another
 * device.
 */
export function noteResult(ids: LocationIds) {
  runOf(ids).isOver = true;
}

/**
 * Tells the learner that the activity was continued on another device or tab. Uses an alert, because a notice
 * would disappear before the learner comes back from there.
 */
const tellElsewhere =
  (ids: LocationIds): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Load the module again, because the activity may have been completed on the other device.
    const isInPlay = sameId(selectCurrentRound(getState()).attemptID, ids.attemptId);
    if (isInPlay) dispatch(refreshRound(ids.competitionId)).catch(logFailure);
    dispatch(showAlert({ message: await dispatch(translateAsync('vyx.ui.stateelsewhere')) }));
  };

/**
 * Waits for the player's result. If none comes, tells the learner that the player starts anew, unless it has
 * already done so or is closed.
 */
const awaitResult =
  (ids: LocationIds, run: Run): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    await delay(RESULT_MS);
    const key = locationKey(ids);
    const isEnded = !run.isOver && runs.get(key) === run && isOpen(key) && dispatch(isSignedIn(ids));
    if (isEnded) dispatch(tellElsewhere(ids));
    return isEnded;
  };

/** Whether this device knows a newer state of the activity than the player. */
const isOutdated =
  (ids: LocationIds): AppThunk<boolean> =>
  (dispatch) => {
    const run = runs.get(locationKey(ids));
    if (!run) return false;
    const newest = newestLocation(ids);
    if (newest !== undefined && newest !== run.location) run.outdated ??= dispatch(awaitResult(ids, run));
    return run.outdated !== undefined;
  };

/** Asks the service whether the activity was continued on another device or tab. */
const lookAtService =
  (ids: LocationIds): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    // Without an entry in `sameAt`, states that the player saves during this check are compared with the
    // service, too.
    sameAt.delete(locationKey(ids));
    if (dispatch(isOutdated(ids))) return true;
    const { location = '' } = (await dispatch(loadActivityAsync(ids))) ?? {};
    if (isFromElsewhere(ids, location)) keepLocation(ids, location, { isUnsent: false });
    return dispatch(isOutdated(ids));
  };

/**
 * Whether the activity was continued on another device or tab. If so, resolves once the learner has been
 * told.
 */
export const lookElsewhere =
  (ids: LocationIds): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const isElsewhere = await dispatch(lookAtService(ids));
    await runs.get(locationKey(ids))?.outdated;
    return isElsewhere;
  };

/** Marks a state as sent, unless the player has saved a newer one in the meantime. */
function noteSettled(ids: LocationIds, location: string) {
  if (unsentLocation(ids) === location) keepLocation(ids, location, { isUnsent: false });
}

/**
 * Sends one state of an activity, such as the position in a video. Returns false if the state should be sent
 * again.
 */
const postLocation =
  (ids: LocationIds, location: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    try {
      if (!isOnline()) throw new NetworkError();
      // The state behind a result counts with the result.
      if (!isInStep(ids) && !findOfflineAnswer(ids)) await dispatch(lookAtService(ids));
      // The player may have saved a newer state while the service was asked for progress on other devices.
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
      sameAt.set(locationKey(ids), runningTime());
      noteSettled(ids, location);
      return true;
    } catch (error) {
      if (failedResponseOf(error).status === 401) {
        dispatch(signInAgain());
        return false;
      }
      // A state that the service refuses is not sent again, because it would be refused at every later visit.
      const isRefused = !isPassing(error);
      if (isRefused) noteSettled(ids, location);
      await dispatch(tellOnce(isRefused ? 'vyx.ui.statelost' : 'vyx.ui.statenotsaved'));
      return isRefused;
    }
  };

/**
 * Sends the newest state of an activity until none is left. Repeats failed requests while the person is
 * signed in, even after they have left the module.
 */
const sendNewest =
  (ids: LocationIds): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const key = locationKey(ids);
    if (underWay.has(key)) return;
    underWay.add(key);
    let pause = 0;
    for (
      let newest = unsentLocation(ids);
      newest !== undefined && dispatch(isSignedIn(ids));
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

/**
 * Saves the state from which a course, a video or a game resumes. Returns true if the activity was continued
 * elsewhere, so that the player has to start anew.
 */
export const setCompetitionRoundAnswerLocation =
  (ids: LocationIds, location: string, isOver = false): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const run = runOf(ids);
    if (!run.outdated && (isInStep(ids) || !dispatch(isOutdated(ids)))) {
      // Players often save their old state again when they close. It must not replace the progress from
      // another tab.
      if (location !== run.location) keepLocation(ids, location, { isUnsent: true, isOver });
      run.location = location;
      await dispatch(sendNewest(ids));
    }
    return run.outdated ?? false;
  };

const IDS = ['customerId', 'userId', 'activityId', 'attemptId', 'roundId', 'competitionId'] as const;

/**
 * Sends the last state of an activity before its result, because the service takes none for an attempt that
 * has ended.
 */
export const sendLastLocation =
  (answer: LocationIds): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const ids = pick(answer, IDS);
    const last = unsentLocation(ids);
    return last !== undefined && dispatch(postLocation(ids, last));
  };

/** Sends states that an earlier visit could not send. */
export const sendUnsentLocations = (): AppThunk<Promise<unknown>> => (dispatch, getState) =>
  Promise.all(listUnsentLocations(selectIdentity(getState())).map((ids) => dispatch(sendNewest(ids))));
