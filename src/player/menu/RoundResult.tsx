import { useEffect, useState } from 'react';
import { isTrue, sameId } from '~/core/legacy';
import { goTrack } from '~/core/round/leaveRound';
import { listOfflineAnswers } from '~/core/round/offlineAnswers';
import type { Round, RoundActivity } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { tellIfCompleted } from '~/core/tracks/completionMessage';
import { ACTIVITY_TYPES } from '../players';
import { ActivityResult } from './ActivityResult';

const RESULT_DELAY_MS = 500;

interface RoundResultProps {
  competitionId: string;
  /** of the address: the module itself may be on its way */
  roundId: string;
  round: Partial<Round>;
  activities: RoundActivity[];
  /** something else is being said to the learner first */
  isHeld: boolean;
}

/**
 * True half a second after the module that is being played has turned done, be it with answers that the device had kept
 * when it was opened.
 */
function useJustDone({ status }: Partial<Round>, roundId: string) {
  const owner = useAppSelector(selectIdentity);
  const [wasOpen, setWasOpen] = useState(() =>
    listOfflineAnswers(owner).some((answer) => sameId(answer.roundId, roundId)),
  );
  const [isDue, setIsDue] = useState(false);
  if (!wasOpen && (status === 'current' || status === 'not_done')) setWasOpen(true);

  const isJustDone = wasOpen && status === 'done';
  useEffect(() => {
    if (!isJustDone) return;
    const timer = setTimeout(() => setIsDue(true), RESULT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isJustDone]);
  return isDue;
}

/** Ends the module: with its result where it gives feedback, else straight on the track. */
export function RoundResult({ competitionId, roundId, round, activities, isHeld }: RoundResultProps) {
  const dispatch = useAppDispatch();
  const first = activities[0]?.type;
  const isOver = useJustDone(round, roundId);
  const isJustDone = isOver && !isHeld && !(first && ACTIVITY_TYPES[first]?.endsSilently);
  const showsResult = isTrue(round.showFeedback);

  useEffect(() => {
    if (isOver) dispatch(tellIfCompleted(competitionId));
  }, [dispatch, isOver, competitionId]);
  useEffect(() => {
    if (isJustDone && !showsResult) dispatch(goTrack(competitionId));
  }, [dispatch, isJustDone, showsResult, competitionId]);

  if (!isJustDone || !showsResult) return null;
  return <ActivityResult round={round} onContinue={() => dispatch(goTrack(competitionId))} />;
}
