import { useEffect, useState } from 'react';
import { useNavigate } from 'react-router';
import { sameId } from '~/core/legacy';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { clearCompetitionRoundClosed } from '~/core/round/attemptRecords';
import { selectCurrentRound } from '~/core/round/currentRound';
import {
  clearCompetitionRound,
  clearCompetitionRoundAnswer,
  keepRound,
  loadCompetitionRound,
} from '~/core/round/loads';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import {
  addReloadStack,
  clearActivityBackground,
  dismissAlert,
  setActivityBackground,
} from '~/core/store/ui';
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

  useFollowedAttempt(address);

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
  return { isLoading: isLoading || isFetching, retry };
}

/** The service decides which attempt is played; the address and later reloads follow it. */
function useFollowedAttempt({ competitionId, roundId, attemptId }: RoundAddress) {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { attemptID, roundId: loadedId } = useAppSelector(selectCurrentRound);
  const isNewer =
    Boolean(attemptID) && sameId(loadedId, roundId) && Number(attemptID) > Number(attemptId ?? 0);

  useEffect(() => {
    if (!isNewer) return;
    const params = [customerId, userId, competitionId, roundId, attemptID];
    dispatch(addReloadStack(ReloadKey.competitionRound, params));
    dispatch(keepRound(competitionId));
    navigate(`/competition/${competitionId}/round/${roundId}/${attemptID}`, { replace: true });
  }, [dispatch, navigate, isNewer, customerId, userId, competitionId, roundId, attemptID]);
}
