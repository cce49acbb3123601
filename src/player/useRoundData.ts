import { useEffect, useState } from 'react';
import { useStore } from 'react-redux';
import { useNavigate } from 'react-router';
import { useWhenOnline } from '~/core/device/useWhenOnline';
import { sameId } from '~/core/legacy';
import { tellFailure } from '~/core/requests/failureMessages';
import { shownByScreen } from '~/core/requests/loadEntity';
import { clearCompetitionRoundClosed } from '~/core/round/attemptRecords';
import { selectCurrentChallenge, selectCurrentRound } from '~/core/round/currentRound';
import {
  clearCompetitionRound,
  clearCompetitionRoundAnswer,
  keepRound,
  loadCompetitionRound,
  refreshRound,
  refreshTimeLeft,
} from '~/core/round/loads';
import { isBlocked } from '~/core/round/prerequisite';
import { isChallengeDue } from '~/core/round/selectors';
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

interface RoundAddress {
  competitionId: string;
  roundId: string;
  attemptId?: string;
}

/** Loads the module, clears it when the learner leaves, and tells whether it is still loading. */
export function useRoundData(address: RoundAddress) {
  const { competitionId, roundId, attemptId } = address;
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { backgroundImage, roundId: loadedId } = useAppSelector(selectCurrentRound);
  const [isLoading, setIsLoading] = useState(true);
  // True whenever the module is being loaded, for example again after an answer.
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionRound'));

  const load = () => {
    const newest = loadCompetitionRound(customerId, userId, competitionId, roundId, attemptId);
    return dispatch(shownByScreen('competitionRound', newest)).then(() => setIsLoading(false));
  };

  // biome-ignore lint/correctness/useExhaustiveDependencies: following the attempt loads nothing again
  useEffect(() => {
    // Responses that came after the learner had left another module would hide this one.
    dispatch(clearCompetitionRound());
    dispatch(clearCompetitionRoundAnswer());
    load();
    return () => {
      dispatch(clearCompetitionRound());
      dispatch(clearCompetitionRoundAnswer());
      dispatch(clearCompetitionRoundClosed());
      dispatch(clearActivityBackground());
      // Closes an open alert about this module, because it makes no sense on another page.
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
  // Tries again when the network returns, if the module has not loaded yet.
  useWhenOnline(() => {
    if (!loadedId) retry();
  });
  return { isLoading: isLoading || isFetching, retry, offered };
}

/**
 * Starts the attempt that the service has chosen, by putting its id into the page's address. The learner must
 * first agree to a further attempt or a time limit, or send the challenge that the module requires.
 */
function useFollowedAttempt({ competitionId, roundId, attemptId = '0' }: RoundAddress) {
  const { dispatch, getState } = useStore() as AppStore;
  const navigate = useNavigate();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const round = useAppSelector(selectCurrentRound);
  const { attemptID, attemptNumber, status, roundId: loadedId } = round;
  // The service starts an attempt when a request contains the attempt's id. While another module has to be
  // done first, the page must not send such a request.
  const isNewer =
    sameId(loadedId, roundId) && Number(attemptID ?? 0) > Number(attemptId) && !isBlocked(round);
  const isFurther = Number(attemptId) > 0 || Number(attemptNumber) > 1;
  const hasClock = useAppSelector((state) => selectIsStopwatchVisible(state, round));
  const needsChallenge = isChallengeDue(round, useAppSelector(selectCurrentChallenge));
  const [begun, setBegun] = useState<string>();
  const isAnnounced = isFurther || hasClock || needsChallenge;
  const isOffered = isNewer && isAnnounced && status !== 'done' && begun !== attemptID;

  useEffect(() => {
    if (!isNewer || isOffered) return;
    const params = [customerId, userId, competitionId, roundId, attemptID];
    dispatch(addReloadStack('competitionRound', params));
    if (!begun) {
      dispatch(keepRound(competitionId));
      // The attempt's clock starts only now, with the first request that contains its id, so the time left is
      // asked for again.
      if (hasTimer(selectCurrentRound(getState())))
        dispatch(refreshTimeLeft(competitionId)).catch(() => undefined);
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

  /**
   * Starts the attempt by sending its id to the service. With a time limit, this fails offline, because the
   * time counts from then.
   */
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
