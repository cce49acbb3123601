import { useMemo, useState } from 'react';
import { readDeviceRecords, writeDeviceRecords } from '~/core/device/deviceRecords';
import { tabStorage } from '~/core/device/storage';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { randomString } from '~/core/texts/texts';
import { useDraft } from '~/core/texts/useDraft';
import type { ProposedTrack } from '../creation/assistant';
import { creationKey, isLeftHalfway } from '../creation/creations';

/** Entries of the wizard, which the window keeps over a reload. */
export interface WizardDraft {
  smartWizardId: string;
  /** the company's description of itself */
  context: string;
  tracks: ProposedTrack[];
  /** description for which the tracks were proposed */
  tracksOf?: string;
  /** true if people have changed the proposed tracks */
  isCorrected?: boolean;
}

const EMPTY: WizardDraft = { smartWizardId: '', context: '', tracks: [] };

/**
 * Keeps the wizard's entries. The device also remembers the last creation, so that a new window continues
 * after a failure instead of creating a second environment.
 */
export function useWizardDraft() {
  const { text, setText, clear } = useDraft('smartwizard', tabStorage);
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
    /** Stores the entries on the device, before the creation starts. */
    remember() {
      try {
        writeDeviceRecords(place, { ...draft });
      } catch (error) {
        // The device's storage may be full, but this window still has the entries.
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
