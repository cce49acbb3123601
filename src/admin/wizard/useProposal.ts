import { useEffect, useEffectEvent, useState } from 'react';
import { useAnswer } from '~/core/useAnswer';
import { type ProposedTrack, proposeTracks } from '../creation/assistant';
import { orEmpty } from './proposedTracks';
import type { WizardDraft } from './useWizardDraft';

/**
 * Has tracks proposed for a description that has none yet, or when told to. Until they are there, and where they don't
 * come, the names before them stay.
 */
export function useProposal(
  { context, tracksOf }: WizardDraft,
  change: (change: Partial<WizardDraft>) => void,
  isOpen: boolean,
) {
  const [times, setTimes] = useState(0);
  const question = isOpen && tracksOf !== context && proposeTracks({ prompt: context, language: 'PT_BR' });
  const { status, answer, error, askAgain } = useAnswer(question || undefined, `${times} ${context}`);

  const take = useEffectEvent((tracks: ProposedTrack[]) =>
    change({ tracks: orEmpty(tracks), tracksOf: context, isCorrected: false }),
  );
  useEffect(() => {
    if (answer) take(answer);
  }, [answer]);

  return {
    status: answer ? 'loading' : status,
    error,
    askAgain,
    askAnew() {
      setTimes(times + 1);
      change({ tracksOf: undefined });
    },
  } as const;
}

export type Proposal = ReturnType<typeof useProposal>;
