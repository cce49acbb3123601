import { isTrue } from '~/core/legacy';
import type { Challenge, Round, TopRoundPlayer } from '~/core/round/payload';
import {
  isChallengeFinished,
  isChallengePending,
  selectRound,
  selectRoundChallenge,
  selectRoundPrerequisite,
  selectTopRoundRanking,
} from '~/core/round/selectors';
import type { StoreState } from '~/core/store/store';

/** What a module has to say before it is played. */
export interface RoundIntro {
  round: Partial<Round>;
  topRoundRanking: TopRoundPlayer[];
  challenge: Challenge;
}

export const hasChallengeStep = ({ round, challenge }: RoundIntro) =>
  isTrue(round.hasChallenge) &&
  (isChallengeFinished(challenge) || isChallengePending(challenge) || round.status === 'current');

/**
 * Reads the intro from the service's answer. There is none without a module, or when another one comes first: the
 * player tells of both.
 */
export function introOf(answer: StoreState): RoundIntro | undefined {
  const round = selectRound(answer);
  if (!round.roundId || selectRoundPrerequisite(answer).isDone === 'false') return;
  return {
    round,
    topRoundRanking: selectTopRoundRanking(answer),
    challenge: selectRoundChallenge(answer),
  };
}
