import { useMemo } from 'react';
import { randomString } from '~/core/texts';
import { useDraft } from '~/core/useDraft';
import type { ProposedTrack } from '../creation/assistant';

/** What an administrator has told the wizard so far; the window keeps it, also over a reload. */
export interface WizardDraft {
  smartWizardId: string;
  /** what the company says of itself */
  context: string;
  tracks: ProposedTrack[];
  /** the description that the tracks belong to: another one asks for others */
  tracksOf?: string;
  /** somebody has corrected them */
  isCorrected?: boolean;
}

const EMPTY: WizardDraft = { smartWizardId: '', context: '', tracks: [] };

export function useWizardDraft() {
  const { text, setText, clear } = useDraft('smartwizard');
  const draft = useMemo(() => (text ? (JSON.parse(text) as WizardDraft) : EMPTY), [text]);
  return {
    draft,
    change(change: Partial<WizardDraft>) {
      const smartWizardId = draft.smartWizardId || `smartwizard-${randomString(8)}`;
      setText(JSON.stringify({ ...draft, smartWizardId, ...change }));
    },
    clear,
  };
}
