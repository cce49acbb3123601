import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { isTrackCompleted } from '~/core/tracks/selectors';
import './CertificatePlace.css';

/** Keeps the room for a certificate that is probably due, so that nothing moves when it comes. */
export const CertificatePlace = ({ track }: { track: CompetitionTrack }) =>
  isTrackCompleted([track], track.trackId) ? <div className="CertificatePlace" /> : null;
