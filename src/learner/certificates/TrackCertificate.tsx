/*
 * Shows a panel that says whether a track's certificate is ready or has expired, with buttons only
 * in the first case. Two loads follow each other: the full track records tell whether the
 * certificate is due, and only then does `useCertificatesOver` load the learner's certificates to
 * check for expiry.
 */
import { useParams } from 'react-router';
import { isTrackCertificateDue } from '~/core/certificates/trackCertificates';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { isTrackCompleted } from '~/core/tracks/selectors';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import { CertificateFailed } from './CertificateFailed';
import { CertificatePlace } from './CertificatePlace';
import { TrackCertificateButtons } from './TrackCertificateButtons';
import './TrackCertificate.css';
import { useCertificatesOver } from './useCertificatesOver';
import { useTrackRecords } from './useTrackRecords';

/** Offers the track's certificate as soon as the learner has earned it. */
export function TrackCertificate({ track }: { track: CompetitionTrack }) {
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { records, failure } = useTrackRecords(competitionId);
  const isDue = records !== undefined && isTrackCertificateDue(track, records);
  const isOver = useCertificatesOver(isDue);
  // For a track that isn't completed, a failure falls through to the next line, where
  // `CertificatePlace` renders nothing.
  if (failure && isTrackCompleted([track], track.trackId)) return <CertificateFailed {...failure} />;
  if (!records || (isDue && !isOver)) return <CertificatePlace track={track} />;
  // The records have loaded by now, so a missing `isOver` means that the certificate isn't due.
  if (!isOver) return null;
  // `isOver` is a function, not a flag, and has to be called with the track's id.
  const isValid = !isOver(track.trackId);
  return (
    <aside className="TrackCertificate">
      <Icon name="award" size="lg" />
      <p>{t(isValid ? 'vyx.ui.certificateready' : 'vyx.ui.certificateover')}</p>
      {isValid && <TrackCertificateButtons track={track} />}
    </aside>
  );
}
