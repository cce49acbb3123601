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
  /** tracks and modules that were created already, whose names can't be changed here */
  made: Made;
  proposal: Proposal;
  onChange: (tracks: ProposedTrack[]) => void;
}

/** The proposed tracks and modules, whose names people can correct. */
export function SmartWizardMainStepsTracks(props: SmartWizardMainStepsTracksProps) {
  const { made, proposal, onChange } = props;
  const t = useTranslate();
  const tracks = orEmpty(props.tracks);
  if (proposal.status === 'loading') return <Spinner showWaitingMessages />;
  return (
    <div className="SmartWizardMainStepsTracks">
      {proposal.status === 'failed' && <LoadFailed error={proposal.error} onRetry={proposal.loadAgain} />}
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
