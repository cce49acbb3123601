import { useParams } from 'react-router';
import { isTrackCertificateDue } from '~/core/certificates/trackCertificates';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/Icon';
import { CertificatePlace } from './CertificatePlace';
import { TrackCertificateButtons } from './TrackCertificateButtons';
import './TrackCertificate.css';
import { useTrackRecords } from './useTrackRecords';

/** Hands learners the certificate of the track, once it is due. */
export function TrackCertificate({ track }: { track: CompetitionTrack }) {
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const records = useTrackRecords(competitionId);
  if (!records) return <CertificatePlace track={track} />;
  if (!isTrackCertificateDue(track, records)) return null;
  return (
    <aside className="TrackCertificate">
      <Icon name="award" size="lg" />
      <p>{t('vyx.ui.certificateready')}</p>
      <TrackCertificateButtons track={track} />
    </aside>
  );
}
