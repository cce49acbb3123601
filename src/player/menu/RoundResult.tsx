import { useEffect, useState } from 'react';
import { isTrue } from '~/core/legacy';
import type { Round, RoundActivity } from '~/core/round/payload';
import { ActivityResult } from './ActivityResult';

const RESULT_DELAY_MS = 500;

interface RoundResultProps {
  round: Partial<Round>;
  activities: RoundActivity[];
  /** something else is being said to the learner first */
  isHeld: boolean;
  onContinue: () => void;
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
export function RoundResult({ round, activities, isHeld, onContinue }: RoundResultProps) {
  const isJustDone = useJustDone(round) && !isHeld && activities[0]?.type !== 'acknowledgement';
  const showsResult = isTrue(round.showFeedback);

  useEffect(() => {
    if (isJustDone && !showsResult) onContinue();
  }, [isJustDone, showsResult, onContinue]);

  return isJustDone && showsResult ? <ActivityResult round={round} onContinue={onContinue} /> : null;
}
