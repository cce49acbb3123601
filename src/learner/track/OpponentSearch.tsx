import { useEffect, useRef, useState } from 'react';
import { tellFailure } from '~/core/http/failureMessages';
import { type ChallengeCandidate, getUsersToChallenge } from '~/core/round/challenges';
import { selectSession } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Autocomplete } from '~/shell/ui/Autocomplete';

interface OpponentSearchProps {
  competitionId: string;
  roundId: string;
  onChoose: (opponent: ChallengeCandidate) => void;
}

/** Finds a colleague to challenge by a part of their name. */
export function OpponentSearch({ competitionId, roundId, onChoose }: OpponentSearchProps) {
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const { customerId = '', userId = '' } = useAppSelector(selectSession);
  const [candidates, setCandidates] = useState<ChallengeCandidate[]>([]);
  const [isFetching, setIsFetching] = useState(false);
  /** what was typed last: answers to anything else come too late */
  const typed = useRef('');
  const searchRef = useRef<HTMLDivElement>(null);
  useEffect(() => searchRef.current?.querySelector('input')?.focus(), []);

  async function search(text: string) {
    typed.current = text;
    setIsFetching(text !== '');
    if (!text) return;
    try {
      const found = await dispatch(getUsersToChallenge(customerId, userId, competitionId, roundId, text));
      if (typed.current === text) setCandidates(found);
    } catch (error) {
      if (typed.current !== text) return;
      await dispatch(tellFailure(error, 'vyx.activ.challenge.noonetochallenge'));
    }
    if (typed.current === text) setIsFetching(false);
  }

  return (
    <div ref={searchRef}>
      <Autocomplete
        isFetching={isFetching}
        placeholder={t('vyx.activ.challenge.typeaname')}
        suggestions={candidates.map(({ id, name }) => ({ id, label: name }))}
        onChange={({ target }) => search(target.value)}
        onSuggestionSelected={({ id }) => {
          const chosen = candidates.find((candidate) => candidate.id === id);
          if (chosen) onChoose(chosen);
        }}
      />
    </div>
  );
}
