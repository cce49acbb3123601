/*
 * Binds the shared colleague search to one module of one environment: each text that the search
 * passes to `find` becomes a request for people whom the signed-in learner can challenge there.
 */
import { type ChallengeCandidate, getUsersToChallenge } from '~/core/round/challenges';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { ColleagueSearch } from '../ColleagueSearch';

interface OpponentSearchProps {
  competitionId: string;
  roundId: string;
  onChoose: (opponent: ChallengeCandidate) => void;
}

export function OpponentSearch({ competitionId, roundId, onChoose }: OpponentSearchProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  // Both ids go into each request, next to the ids from the props and the text.
  const { customerId, userId } = useAppSelector(selectIdentity);
  return (
    <ColleagueSearch
      label={t('vyx.activ.challenge.typeaname')}
      find={(text) => dispatch(getUsersToChallenge(customerId, userId, competitionId, roundId, text))}
      failureKey="vyx.activ.challenge.noonetochallenge"
      onChoose={onChoose}
    />
  );
}
