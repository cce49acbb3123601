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

/** Content of the dialog before a module. */
export interface RoundIntro {
  round: Partial<Round>;
  topRoundRanking: TopRoundPlayer[];
  challenge: Challenge;
}

export const hasChallengeStep = ({ round, challenge }: RoundIntro) =>
  isTrue(round.hasChallenge) &&
  (isChallengeFinished(challenge) || isChallengePending(challenge) || round.status === 'current');

/**
 * Reads the content of the dialog from the service's response. Returns undefined if the module is missing or
 * another one must be done first.
 */
export function introOf(response: StoreState): RoundIntro | undefined {
  const round = selectRound(response);
  if (!round.roundId || selectRoundPrerequisite(response).isDone === 'false') return;
  return {
    round,
    topRoundRanking: selectTopRoundRanking(response),
    challenge: selectRoundChallenge(response),
  };
}
