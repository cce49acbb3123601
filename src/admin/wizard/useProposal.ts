import { useEffect, useEffectEvent, useState } from 'react';
import { useRequest } from '~/core/requests/useRequest';
import { type ProposedTrack, proposeTracks } from '../creation/assistant';
import { orEmpty } from './proposedTracks';
import type { WizardDraft } from './useWizardDraft';

/**
 * Asks the assistant for tracks if the description is new or people want other ones. The old tracks stay
 * until new ones have arrived, and after a failure.
 */
export function useProposal(
  draft: WizardDraft,
  change: (change: Partial<WizardDraft>) => void,
  isOpen: boolean,
) {
  const { tracks, tracksOf } = draft;
  // The description is trimmed, because an added space is no reason to ask the assistant for new tracks.
  const context = draft.context.trim();
  const [times, setTimes] = useState(0);
  /** tracks that people have asked the assistant to replace */
  const [unwanted, setUnwanted] = useState<ProposedTrack[]>();
  const isDue = tracksOf !== context || tracks === unwanted;
  const request = isOpen && isDue && proposeTracks({ prompt: context, language: 'PT_BR' });
  const { status, data, error, loadAgain } = useRequest(request || undefined, `${times} ${context}`);

  const take = useEffectEvent((proposed: ProposedTrack[]) => {
    // The assistant may propose the same tracks again. If they still counted as unwanted, the assistant would
    // be asked once more.
    setUnwanted(undefined);
    change({ tracks: orEmpty(proposed), tracksOf: context, isCorrected: false });
  });
  useEffect(() => {
    if (data) take(data);
  }, [data]);

  return {
    status: data ? 'loading' : status,
    error,
    loadAgain,
    proposeAnew() {
      setTimes(times + 1);
      setUnwanted(tracks);
    },
  } as const;
}

export type Proposal = ReturnType<typeof useProposal>;
