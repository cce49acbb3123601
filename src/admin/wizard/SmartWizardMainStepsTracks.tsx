import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Spinner } from '~/shell/ui/display/Spinner';
import type { ProposedTrack } from '../creation/assistant';
import type { Made } from '../creation/creationStep';
import { LoadFailed } from '../kit/LoadFailed';
import { orEmpty } from './proposedTracks';
import { SmartWizardTrack } from './SmartWizardTrack';
import type { Proposal } from './useProposal';

interface SmartWizardMainStepsTracksProps {
  tracks: ProposedTrack[];
  /** what there is of them already; it stays as it is */
  made: Made;
  proposal: Proposal;
  onChange: (tracks: ProposedTrack[]) => void;
}

/** The proposed tracks with their modules, for people to correct. */
export function SmartWizardMainStepsTracks(props: SmartWizardMainStepsTracksProps) {
  const { made, proposal, onChange } = props;
  const t = useTranslate();
  const tracks = orEmpty(props.tracks);
  if (proposal.status === 'loading') return <Spinner showWaitingMessages />;
  return (
    <div className="SmartWizardMainStepsTracks">
      {proposal.status === 'failed' && <LoadFailed error={proposal.error} onRetry={proposal.askAgain} />}
      {'environment' in made && <MessageAlert>{t('vyx.admin.SmartWizard.GoesOn')}</MessageAlert>}
      {tracks.map((track, place) => (
        <SmartWizardTrack
          // biome-ignore lint/suspicious/noArrayIndexKey: a track without an id is known by its place
          key={place}
          {...{ place, track, made }}
          onChange={(changed) => onChange(tracks.with(place, changed))}
          onRemove={() => onChange(orEmpty(tracks.toSpliced(place, 1)))}
        />
      ))}
    </div>
  );
}
