import { useMemo, useState } from 'react';
import { readDeviceRecords, writeDeviceRecords } from '~/core/device/deviceRecords';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { randomString } from '~/core/texts/texts';
import { useDraft } from '~/core/texts/useDraft';
import type { ProposedTrack } from '../creation/assistant';
import { creationKey, isLeftHalfway } from '../creation/creations';

/** What an administrator has told the wizard so far; the window keeps it, also over a reload. */
export interface WizardDraft {
  smartWizardId: string;
  /** what the company says of itself */
  context: string;
  tracks: ProposedTrack[];
  /** the description that the tracks belong to: another one asks for others */
  tracksOf?: string;
  /** the administrator has corrected them */
  isCorrected?: boolean;
}

const EMPTY: WizardDraft = { smartWizardId: '', context: '', tracks: [] };

/**
 * The wizard's entries. The device also remembers what was last created, so that a window closed after a failure goes
 * on there the next time, rather than create a second environment.
 */
export function useWizardDraft() {
  const { text, setText, clear } = useDraft('smartwizard');
  const identity = useAppSelector(selectIdentity);
  const place = creationKey(identity, 'smartwizard');
  const begun = () => ({ ...EMPTY, ...readDeviceRecords(place) });
  const [left, setLeft] = useState(() => {
    const last = begun();
    return !text && last.smartWizardId && isLeftHalfway(creationKey(identity, last.smartWizardId))
      ? last
      : EMPTY;
  });
  const draft = useMemo(() => (text ? (JSON.parse(text) as WizardDraft) : left), [text, left]);
  return {
    draft,
    change(change: Partial<WizardDraft>) {
      const smartWizardId = draft.smartWizardId || `smartwizard-${randomString(8)}`;
      setText(JSON.stringify({ ...draft, smartWizardId, ...change }));
    },
    /** before it is created */
    remember() {
      try {
        writeDeviceRecords(place, { ...draft });
      } catch (error) {
        // There is no room left: this window still knows.
        console.warn(error);
      }
    },
    clear() {
      if (begun().smartWizardId === draft.smartWizardId) writeDeviceRecords(place, {});
      setLeft(EMPTY);
      clear();
    },
  };
}
