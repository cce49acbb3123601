/*
 * Passes a pending or finished challenge on to the display of the two opponents, and draws nothing
 * for others.
 */
import type { Challenge } from '~/core/round/payload';
import {
  challengeChallenged,
  challengeChallenger,
  isChallengeFinished,
  isChallengePending,
} from '~/core/round/selectors';
import { ActivityIntroChallengeVersus } from './ActivityIntroChallengeVersus';

/** State or result of a module's challenge, if there is one. */
export function ChallengeOutcome({ challenge }: { challenge: Challenge }) {
  // Callers can pass a challenge in whatever state: one that is neither pending nor finished has
  // no opponents to show.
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
