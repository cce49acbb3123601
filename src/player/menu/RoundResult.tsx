import { useEffect, useState } from 'react';
import { isTrue } from '~/core/legacy';
import { goTrack } from '~/core/round/leaveRound';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useAppDispatch } from '~/core/store/store';
import { tellIfCompleted } from '~/core/tracks/completionMessage';
import { ACTIVITY_TYPES } from '../activityPlayers';
import { ActivityResult } from './ActivityResult';

const RESULT_DELAY_MS = 500;

interface RoundResultProps {
  competitionId: string;
  /** The module was open when the learner came, and is done now. */
  isJustDone: boolean;
  round: Partial<Round>;
  activities: RoundActivity[];
  /** The result has to wait, because an alert or an answer's feedback must be read first. */
  isHeld: boolean;
}

/** Turns true half a second after the module is done. */
function useIsDue(isJustDone: boolean) {
  const [isDue, setIsDue] = useState(false);
  useEffect(() => {
    if (!isJustDone) return;
    const timer = setTimeout(() => setIsDue(true), RESULT_DELAY_MS);
    return () => clearTimeout(timer);
  }, [isJustDone]);
  return isDue;
}

/** Ends the module by showing its result if it gives feedback, otherwise by returning to the track. */
export function RoundResult({ competitionId, round, activities, isHeld, ...props }: RoundResultProps) {
  const dispatch = useAppDispatch();
  const first = activities[0]?.type;
  const isOver = useIsDue(props.isJustDone);
  const isJustDone = isOver && !isHeld && !(first && ACTIVITY_TYPES[first]?.endsSilently);
  const showsResult = isTrue(round.showFeedback);

  useEffect(() => {
    if (isOver) dispatch(tellIfCompleted(competitionId));
  }, [dispatch, isOver, competitionId]);
  useEffect(() => {
    if (isJustDone && !showsResult) dispatch(goTrack(competitionId));
  }, [dispatch, isJustDone, showsResult, competitionId]);

  if (!isJustDone || !showsResult) return null;
  return (
    <ActivityResult
      competitionId={competitionId}
      round={round}
      onContinue={() => dispatch(goTrack(competitionId))}
    />
  );
}
