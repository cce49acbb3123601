import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { isTrackCompleted } from '~/core/tracks/selectors';
import './CertificatePlace.css';

/** Reserves the height of a certificate that is probably due, so that nothing moves when it appears. */
export const CertificatePlace = ({ track }: { track: CompetitionTrack }) =>
  isTrackCompleted([track], track.trackId) ? <div className="CertificatePlace" /> : null;
