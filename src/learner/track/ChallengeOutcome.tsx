import type { Challenge } from '~/core/round/payload';
import {
  challengeChallenged,
  challengeChallenger,
  isChallengeFinished,
  isChallengePending,
} from '~/core/round/selectors';
import { ActivityIntroChallengeVersus } from './ActivityIntroChallengeVersus';

/** A duel over a module, still running or decided; nothing where there is none. */
export function ChallengeOutcome({ challenge }: { challenge: Challenge }) {
  if (!isChallengeFinished(challenge) && !isChallengePending(challenge)) return null;
  return (
    <ActivityIntroChallengeVersus
      status={challenge.status}
      bonusValue={challenge.bonusValue}
      challenger={challengeChallenger(challenge)}
      challenged={challengeChallenged(challenge)}
    />
  );
}
