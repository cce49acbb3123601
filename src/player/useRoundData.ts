import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import { useNavigate } from 'react-router';
import { tellFailure } from '~/core/http/failureMessages';
import { sameId } from '~/core/legacy';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { clearCompetitionRoundClosed } from '~/core/round/attemptRecords';
import { selectCurrentRound } from '~/core/round/currentRound';
import {
  askTimeLeft,
  clearCompetitionRound,
  clearCompetitionRoundAnswer,
  keepRound,
  loadCompetitionRound,
  refreshRound,
} from '~/core/round/loads';
import { isBlocked } from '~/core/round/prerequisite';
import { hasTimer, selectIsStopwatchVisible } from '~/core/round/timeLimit';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching } from '~/core/store/services';
import { type AppStore, useAppDispatch, useAppSelector } from '~/core/store/store';
import {
  addReloadStack,
  clearActivityBackground,
  dismissAlert,
  setActivityBackground,
} from '~/core/store/ui';
import { playerAddress } from '~/core/tracks/roundStart';
import { useWhenOnline } from '~/core/useWhenOnline';

interface RoundAddress {
  competitionId: string;
  roundId: string;
  attemptId?: string;
}

/** Loads the module of the address, for as long as it is played; tells whether it is still on its way. */
export function useRoundData(address: RoundAddress) {
  const { competitionId, roundId, attemptId } = address;
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { backgroundImage, roundId: loadedId } = useAppSelector(selectCurrentRound);
  const [isLoading, setIsLoading] = useState(true);
  // An answer that comes in meanwhile asks for the module again.
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionRound'));

  const load = () =>
    dispatch(loadCompetitionRound(customerId, userId, competitionId, roundId, attemptId)).then(() =>
      setIsLoading(false),
    );

  // biome-ignore lint/correctness/useExhaustiveDependencies: following the attempt loads nothing again
  useEffect(() => {
    load();
    return () => {
      dispatch(clearCompetitionRound());
      dispatch(clearCompetitionRoundAnswer());
      dispatch(clearCompetitionRoundClosed());
      dispatch(clearActivityBackground());
      // A question about this module makes no sense on another page.
      dispatch(dismissAlert());
    };
  }, [dispatch, customerId, userId, competitionId, roundId]);

  const offered = useFollowedAttempt(address);

  useEffect(() => {
    dispatch(setActivityBackground(backgroundImage || null));
  }, [dispatch, backgroundImage]);

  function retry() {
    setIsLoading(true);
    load();
  }
  // The network may return before the screen says that it is gone and waits for it.
  useWhenOnline(() => {
    if (!loadedId) retry();
  });
  return { isLoading: isLoading || isFetching, retry, offered };
}

/**
 * The service decides which attempt is played; the address and later reloads follow it. A link alone neither begins a
 * further attempt nor enters one whose clock runs: such an attempt is offered. Gives the way into it then.
 */
function useFollowedAttempt({ competitionId, roundId, attemptId = '0' }: RoundAddress) {
  const { dispatch, getState } = useStore() as AppStore;
  const navigate = useNavigate();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const round = useAppSelector(selectCurrentRound);
  const { attemptID, attemptNumber, status, roundId: loadedId } = round;
  // A try begins once it is named, which is too early while another module must come first.
  const isNewer =
    sameId(loadedId, roundId) && Number(attemptID ?? 0) > Number(attemptId) && !isBlocked(round);
  const isFurther = Number(attemptId) > 0 || Number(attemptNumber) > 1;
  const hasClock = useAppSelector((state) => selectIsStopwatchVisible(state, round));
  const [begun, setBegun] = useState<string>();
  const isOffered = isNewer && (isFurther || hasClock) && status !== 'done' && begun !== attemptID;

  useEffect(() => {
    if (!isNewer || isOffered) return;
    const params = [customerId, userId, competitionId, roundId, attemptID];
    dispatch(addReloadStack(ReloadKey.competitionRound, params));
    if (!begun) {
      dispatch(keepRound(competitionId));
      // A clock that runs here runs for the service only once the attempt has been named.
      if (hasTimer(selectCurrentRound(getState())))
        dispatch(askTimeLeft(competitionId)).catch(() => undefined);
    }
    navigate(playerAddress(competitionId, roundId, attemptID), { replace: true });
  }, [
    dispatch,
    getState,
    navigate,
    isNewer,
    isOffered,
    begun,
    customerId,
    userId,
    competitionId,
    roundId,
    attemptID,
  ]);

  /** Naming the attempt is what begins it. Its time counts from then, so none begins without the service. */
  async function begin() {
    try {
      await dispatch(refreshRound(competitionId));
    } catch (error) {
      if (hasTimer(selectCurrentRound(getState()))) return dispatch(tellFailure(error, 'vyx.ui.loadfailed'));
      dispatch(keepRound(competitionId));
    }
    setBegun(attemptID);
  }
  return isOffered ? { begin } : undefined;
}
