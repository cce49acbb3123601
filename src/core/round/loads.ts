import { NetworkError } from '../http/apiError';
import { sameId } from '../legacy';
import { defineLoad } from '../loads/defineLoad';
import { ReloadKey } from '../loads/reloadKeys';
import { requestCacheKey } from '../loads/requestKey';
import { isNativeApp } from '../nativeShell';
import { isOnline } from '../platform';
import { selectIdentity } from '../store/auth';
import { clearEntity, selectEntity, setEntity } from '../store/entities';
import { responseKept } from '../store/services';
import type { AppThunk, StoreState } from '../store/store';
import type { AttemptIds } from './attemptRecords';
import { selectCurrentRound } from './currentRound';
import type { Round, RoundActivity, RoundPayload } from './payload';
import { keptRound } from './roundService';
import { selectRound, selectRoundPayloadActivity } from './selectors';
import { selectHasTimeLeft } from './timeLimit';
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

/** A module with the attempt that the service hands out for it. */
export const loadCompetitionRound = defineLoad({
  entity: 'competitionRound',
  reload: ([customerId, userId, competitionId, roundId, attemptId]) => [
    ReloadKey.competitionRound,
    customerId,
    userId,
    competitionId,
    roundId,
    attemptId,
  ],
  request: (customerId: Id, userId: Id, competitionId: Id, roundId: Id, attemptId?: Id) => ({
    ...roundRequest(customerId, userId, competitionId, roundId, attemptId),
    service: tryRequest,
    shouldCamelizeKeys: false,
    readKept: keptRound,
    // The player says in its place what is the matter.
    disableErrorMessage: true,
  }),
});

/** Keeps the loaded module, or a newer state of it, so that the address of its attempt opens without a network, too. */
export const keepRound =
  (competitionId: Id, newer?: RoundPayload): AppThunk =>
  (dispatch, getState) => {
    const payload = newer ?? selectEntity(getState(), 'competitionRound');
    const { customerId, userId } = selectIdentity(getState());
    const { roundId, attemptID } = payload.ROOT?.ROUND ?? {};
    // After a sign-out no data stay on the device.
    if (!userId || !roundId) return;
    const request = roundRequest(customerId, userId, competitionId, roundId, attemptID);
    dispatch(responseKept('competitionRound', requestCacheKey(request), payload));
  };

/** The limit of requests in the background, shorter than a page's. */
const QUIET_PATIENCE_MS = 15_000;

/** Brings the module in play up to date, quietly: something in it is completed elsewhere. */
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
    // An answer given meanwhile has brought a newer state, and after leaving the module none is needed.
    const isNewest = selectEntity(getState(), 'competitionRoundAnswer') === before;
    const isInPlay = sameId(selectCurrentRound(getState()).attemptID, attemptID);
    if (!newest || !isNewest || !isInPlay || !isWanted(newest)) return;
    dispatch(setEntity('competitionRoundAnswer', data));
    dispatch(keepRound(competitionId, data));
  };

/**
 * Asks the service for the time left of the current attempt, which changes the attempt only if it can go on. Once it is
 * over, the service may answer with a further one, which was not asked for.
 */
export const askTimeLeft =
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

/** People wait for it at the track, which it covers. */
const LOOK_PATIENCE_MS = 10_000;

/**
 * The same module beside the store, for a look before it is played. The answer has the store's shape, so that the
 * selectors read it.
 */
export const loadCompetitionRoundAsync =
  (...ids: Parameters<typeof roundRequest>): AppThunk<Promise<StoreState>> =>
  async (_, getState) => {
    const request = { ...roundRequest(...ids), timeout: LOOK_PATIENCE_MS };
    const { status, data } = await tryRequest<RoundPayload>(request, getState);
    if (status !== 200) throw new Error('Ocorreu um erro ao salvar, tente novamente mais tarde.');
    return { entities: { competitionRound: data } } as unknown as StoreState;
  };

/** An activity as the service has it now, beside the store; nothing once another try than this one is played. */
export const loadActivityAsync =
  (ids: Required<AttemptIds>): AppThunk<Promise<Partial<RoundActivity> | undefined>> =>
  async (dispatch) => {
    const { customerId, userId, competitionId, roundId, attemptId, activityId } = ids;
    const found = await dispatch(
      loadCompetitionRoundAsync(customerId, userId, competitionId, roundId, attemptId),
    );
    const isSameTry = sameId(selectRound(found).attemptID, attemptId);
    return isSameTry ? selectRoundPayloadActivity(found, activityId) : undefined;
  };
