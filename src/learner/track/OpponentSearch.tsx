import { useEffect, useRef, useState } from 'react';
import { addNotificationError } from '~/core/notices';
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
    const found = await dispatch(getUsersToChallenge(customerId, userId, competitionId, roundId, text)).catch(
      () => undefined,
    );
    if (typed.current !== text) return;
    setIsFetching(false);
    if (found) setCandidates(found);
    else dispatch(addNotificationError(t('vyx.activ.challenge.noonetochallenge')));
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
