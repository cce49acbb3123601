import { useTranslate } from '~/core/translation/translate';
import { TryAgain } from '~/shell/loading/TryAgain';
import { Icon } from '~/shell/ui/display/Icon';
import './TrackCertificate.css';

interface CertificateFailedProps {
  error: unknown;
  onRetry: () => void;
}

/** Message in place of a certificate that is probably due but could not be loaded. */
export function CertificateFailed({ error, onRetry }: CertificateFailedProps) {
  const t = useTranslate();
  return (
    <div className="TrackCertificate" role="status">
      <Icon name="award" size="lg" />
      <TryAgain text={t('vyx.ui.certificateloaderror')} error={error} onRetry={onRetry} />
    </div>
  );
}
