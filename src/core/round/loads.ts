import { isNativeApp } from '../device/nativeShell';
import { isOnline } from '../device/platform';
import { NetworkError } from '../http/apiError';
import type { Service } from '../http/httpClients';
import { sameId } from '../legacy';
import { defineLoad } from '../requests/defineLoad';
import { requestCacheKey } from '../requests/requestKey';
import { selectIdentity } from '../store/auth';
import { clearEntity, selectEntity, setEntity } from '../store/entities';
import { responseKept } from '../store/services';
import type { AppThunk, StoreState } from '../store/store';
import { readDate } from '../time/dates';
import type { AttemptIds } from './attemptRecords';
import { selectCurrentRound } from './currentRound';
import type { Round, RoundActivity, RoundPayload } from './payload';
import { isBlocked } from './prerequisite';
import { keptRound } from './roundService';
import { selectRound, selectRoundPayloadActivity } from './selectors';
import { serviceTime } from './serviceTime';
import { hasTimer, selectHasTimeLeft } from './timeLimit';
import { tryRequest } from './tryRequest';

declare module '../store/entityBodies' {
  interface EntityBodies {
    competitionRound: RoundPayload;
    competitionRoundAnswer: RoundPayload;
  }
}

type Id = string | number;

const roundRequest = (customerId: Id, userId: Id, competitionId: Id, roundId: Id, attemptId?: Id) => ({
  url: '/getRound.aspx',
  params: {
    customerId,
    userId,
    competitionId,
    roundId,
    attemptId: attemptId || 0,
    returnFormat: 'json',
    isRunningInApp: isNativeApp(),
  },
});

/**
 * Whether learners may continue a stored module before the service has responded: not with a time limit, which
 * may have run out, not after its end date, and not if another module had to be done first.
 */
function canGoOnFrom(kept: unknown, attemptId?: Id) {
  const round = (kept as RoundPayload).ROOT?.ROUND;
  // The address of an ended attempt keeps the next one as it was offered, which may have ended since.
  const isNamed = !Number(attemptId) || sameId(round?.attemptID, attemptId);
  const isPast = readDate(round?.endDate ?? '') <= serviceTime();
  return round?.status === 'current' && isNamed && !isPast && !hasTimer(round) && !isBlocked(round);
}

/** Loads a module with the learner's attempt. */
export const loadCompetitionRound = defineLoad({
  entity: 'competitionRound',
  request: (customerId: Id, userId: Id, competitionId: Id, roundId: Id, attemptId?: Id) => ({
    ...roundRequest(customerId, userId, competitionId, roundId, attemptId),
    service: tryRequest,
    shouldCamelizeKeys: false,
    readKept: keptRound,
    mayShowMeanwhile: (kept) => canGoOnFrom(kept, attemptId),
    // The player shows its own error message.
    disableErrorMessage: true,
  }),
});

/** Keeps the loaded module, or a newer state of it, so that the address of its attempt also opens offline. */
export const keepRound =
  (competitionId: Id, newer?: RoundPayload): AppThunk =>
  (dispatch, getState) => {
    const payload = newer ?? selectEntity(getState(), 'competitionRound');
    const { customerId, userId } = selectIdentity(getState());
    const { roundId, attemptID } = payload.ROOT?.ROUND ?? {};
    // After a sign-out, nothing is stored on the device any more.
    if (!userId || !roundId) return;
    // A track that was loaded before the attempt began still leads to the module's address without an attempt.
    for (const attempt of [0, attemptID]) {
      const request = roundRequest(customerId, userId, competitionId, roundId, attempt);
      dispatch(responseKept('competitionRound', requestCacheKey(request), payload));
    }
  };

/** Time limit of requests in the background, shorter than that of a page's requests. */
const QUIET_PATIENCE_MS = 15_000;

/**
 * Reloads the module that the learner is playing, without a spinner. Needed for activities that are completed
 * outside this page.
 */
export const refreshRound =
  (competitionId: Id, isWanted: (newest: Round) => boolean = () => true): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const { roundId, attemptID } = selectCurrentRound(getState());
    const before = selectEntity(getState(), 'competitionRoundAnswer');
    if (!roundId) return;
    if (!isOnline()) throw new NetworkError();
    const request = roundRequest(customerId, userId, competitionId, roundId, attemptID);
    const { data } = await tryRequest<RoundPayload>({ ...request, timeout: QUIET_PATIENCE_MS }, getState);
    const newest = data.ROOT?.ROUND;
    // Ignores the reply if the learner has left the module, or has answered meanwhile, which makes the module
    // in the store newer.
    const isNewest = selectEntity(getState(), 'competitionRoundAnswer') === before;
    const isInPlay = sameId(selectCurrentRound(getState()).attemptID, attemptID);
    if (!newest || !isNewest || !isInPlay || !isWanted(newest)) return;
    dispatch(setEntity('competitionRoundAnswer', data));
    dispatch(keepRound(competitionId, data));
  };

/**
 * Asks the service how much time is left. If the attempt is over, the reply may hold a new attempt, which is
 * ignored.
 */
export const refreshTimeLeft =
  (competitionId: Id): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { attemptID } = selectCurrentRound(getState());
    return dispatch(
      refreshRound(
        competitionId,
        (newest) => sameId(newest.attemptID, attemptID) && selectHasTimeLeft(getState(), newest),
      ),
    );
  };

export const clearCompetitionRound = () => clearEntity('competitionRound');
export const clearCompetitionRoundAnswer = () => clearEntity('competitionRoundAnswer');

type RoundIds = Parameters<typeof roundRequest>;

/**
 * Loads a module without storing it. The result has the store's shape, so that selectors can read it.
 * `service` is `roundService` for requests that belong to the sending of an answer, because others wait for
 * it.
 */
export const lookAtRound =
  (ids: RoundIds, timeout?: number, service: Service = tryRequest): AppThunk<Promise<StoreState>> =>
  async (_, getState) => {
    const { status, data } = await service<RoundPayload>({ ...roundRequest(...ids), timeout }, getState);
    if (status !== 200) throw new Error('Ocorreu um erro ao salvar, tente novamente mais tarde.');
    return { entities: { competitionRound: data } } as unknown as StoreState;
  };

/**
 * Time limit for loading a module before it starts: shorter than usual, because people cannot use the track
 * meanwhile.
 */
const START_PATIENCE_MS = 10_000;

/** Loads a module with the learner's attempt, without storing it. */
export const loadCompetitionRoundAsync = (...ids: RoundIds) => lookAtRound(ids, START_PATIENCE_MS);

/**
 * Loads the current state of an activity without storing it. Undefined if the service has begun another
 * attempt.
 */
export const loadActivityAsync =
  (ids: Required<AttemptIds>): AppThunk<Promise<Partial<RoundActivity> | undefined>> =>
  async (dispatch) => {
    const { customerId, userId, competitionId, roundId, attemptId, activityId } = ids;
    const found = await dispatch(lookAtRound([customerId, userId, competitionId, roundId, attemptId]));
    const isSameTry = sameId(selectRound(found).attemptID, attemptId);
    return isSameTry ? selectRoundPayloadActivity(found, activityId) : undefined;
  };
