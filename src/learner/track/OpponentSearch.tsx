import { useRef, useState } from 'react';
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
  /** what was typed last: answers to anything else come too late */
  const typed = useRef('');

  async function search(text: string) {
    typed.current = text;
    if (!text) return;
    try {
      const found = await dispatch(getUsersToChallenge(customerId, userId, competitionId, roundId, text));
      if (typed.current === text) setCandidates(found);
    } catch {
      if (typed.current === text) dispatch(addNotificationError(t('vyx.activ.challenge.noonetochallenge')));
    }
  }

  return (
    <Autocomplete
      placeholder={t('vyx.activ.challenge.typeaname')}
      suggestions={candidates.map(({ id, name }) => ({ id, label: name }))}
      onChange={({ target }) => search(target.value)}
      onSuggestionSelected={({ id }) => {
        const chosen = candidates.find((candidate) => candidate.id === id);
        if (chosen) onChoose(chosen);
      }}
    />
  );
}
