import { useEffect, useEffectEvent, useState } from 'react';
import { useAnswer } from '~/core/loads/useAnswer';
import { type ProposedTrack, proposeTracks } from '../creation/assistant';
import { orEmpty } from './proposedTracks';
import type { WizardDraft } from './useWizardDraft';

/**
 * Has tracks proposed for a description that has none yet, or when told to. Until they are there, and where they don't
 * come, the names before them stay.
 */
export function useProposal(
  draft: WizardDraft,
  change: (change: Partial<WizardDraft>) => void,
  isOpen: boolean,
) {
  const { tracks, tracksOf } = draft;
  // A blank more at its end makes it no other description.
  const context = draft.context.trim();
  const [times, setTimes] = useState(0);
  /** the tracks that a new proposal is to replace; after a failure they can still be used */
  const [unwanted, setUnwanted] = useState<ProposedTrack[]>();
  const isDue = tracksOf !== context || tracks === unwanted;
  const question = isOpen && isDue && proposeTracks({ prompt: context, language: 'PT_BR' });
  const { status, answer, error, askAgain } = useAnswer(question || undefined, `${times} ${context}`);

  const take = useEffectEvent((proposed: ProposedTrack[]) => {
    // They may be the same again.
    setUnwanted(undefined);
    change({ tracks: orEmpty(proposed), tracksOf: context, isCorrected: false });
  });
  useEffect(() => {
    if (answer) take(answer);
  }, [answer]);

  return {
    status: answer ? 'loading' : status,
    error,
    askAgain,
    askAnew() {
      setTimes(times + 1);
      setUnwanted(tracks);
    },
  } as const;
}

export type Proposal = ReturnType<typeof useProposal>;
