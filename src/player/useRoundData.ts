import { useEffect } from 'react';
import { useNavigate } from 'react-router';
import { sameId } from '~/core/legacy';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { reloadData } from '~/core/reload';
import {
  clearCompetitionRoundAnswerLocation,
  clearCompetitionRoundClosed,
} from '~/core/round/attemptRecords';
import { selectCurrentRound } from '~/core/round/currentRound';
import { clearCompetitionRound, clearCompetitionRoundAnswer, loadCompetitionRound } from '~/core/round/loads';
import type { Round } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { addReloadStack, clearActivityBackground, setActivityBackground } from '~/core/store/ui';

interface RoundAddress {
  competitionId: string;
  roundId: string;
  attemptId?: string;
}

/** Loads the module of the address; gives the module in play and the way to load it again. */
export function useRoundData({ competitionId, roundId, attemptId }: RoundAddress) {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const round = useAppSelector(selectCurrentRound);
  const load = () => dispatch(loadCompetitionRound(customerId, userId, competitionId, roundId, attemptId));

  // biome-ignore lint/correctness/useExhaustiveDependencies: following the attempt loads nothing again
  useEffect(() => {
    load();
    return () => {
      dispatch(clearCompetitionRound());
      dispatch(clearCompetitionRoundAnswer());
      dispatch(clearCompetitionRoundAnswerLocation());
      dispatch(clearCompetitionRoundClosed());
      dispatch(clearActivityBackground());
      // Points, coins and places have changed with the answers.
      dispatch(reloadData(ReloadKey.userRelated));
      dispatch(reloadData(ReloadKey.userCompetition));
    };
  }, [dispatch, customerId, userId, competitionId, roundId]);

  useFollowedAttempt({ competitionId, roundId, attemptId }, round);

  useEffect(() => {
    dispatch(setActivityBackground(round.backgroundImage || null));
  }, [dispatch, round.backgroundImage]);

  return { round, load };
}

/** The service decides which attempt is played; the address and later reloads follow it. */
function useFollowedAttempt({ competitionId, roundId, attemptId }: RoundAddress, round: Partial<Round>) {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const { attemptID } = round;
  const isNewer =
    Boolean(attemptID) && sameId(round.roundId, roundId) && Number(attemptID) > Number(attemptId ?? 0);

  useEffect(() => {
    if (!isNewer) return;
    const params = [customerId, userId, competitionId, roundId, attemptID];
    dispatch(addReloadStack(ReloadKey.competitionRound, params));
    navigate(`/competition/${competitionId}/round/${roundId}/${attemptID}`, { replace: true });
  }, [dispatch, navigate, isNewer, customerId, userId, competitionId, roundId, attemptID]);
}
