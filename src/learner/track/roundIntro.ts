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
import { announcedTime } from '~/core/round/timeLimit';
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

const isEmpty = (intro: RoundIntro) =>
  !intro.round.description &&
  intro.topRoundRanking.length === 0 &&
  announcedTime(intro.round).limit <= 0 &&
  !hasChallengeStep(intro);

/**
 * Reads the intro from the service's answer. There is none without anything to say, without a module, or when
 * another module comes first: the player tells of both.
 */
export function introOf(answer: StoreState): RoundIntro | undefined {
  const intro = {
    round: selectRound(answer),
    topRoundRanking: selectTopRoundRanking(answer),
    challenge: selectRoundChallenge(answer),
  };
  if (!intro.round.roundId || selectRoundPrerequisite(answer).isDone === 'false') return;
  return isEmpty(intro) ? undefined : intro;
}
