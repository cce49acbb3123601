import { useEffect, useState } from 'react';
import { isTrue } from '~/core/legacy';
import { goTrack } from '~/core/round/leaveRound';
import type { Round, RoundActivity } from '~/core/round/payload';
import { useAppDispatch } from '~/core/store/store';
import { ACTIVITY_TYPES } from '../players';
import { ActivityResult } from './ActivityResult';

const RESULT_DELAY_MS = 500;

interface RoundResultProps {
  competitionId: string;
  round: Partial<Round>;
  activities: RoundActivity[];
  /** something else is being said to the learner first */
  isHeld: boolean;
}

/** True half a second after the module that is being played has turned done. */
function useJustDone({ status }: Partial<Round>) {
  const [wasOpen, setWasOpen] = useState(false);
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
export function RoundResult({ competitionId, round, activities, isHeld }: RoundResultProps) {
  const dispatch = useAppDispatch();
  const first = activities[0]?.type;
  const isJustDone = useJustDone(round) && !isHeld && !(first && ACTIVITY_TYPES[first]?.endsSilently);
  const showsResult = isTrue(round.showFeedback);

  useEffect(() => {
    if (isJustDone && !showsResult) dispatch(goTrack(competitionId));
  }, [dispatch, isJustDone, showsResult, competitionId]);

  if (!isJustDone || !showsResult) return null;
  return <ActivityResult round={round} onContinue={() => dispatch(goTrack(competitionId))} />;
}
