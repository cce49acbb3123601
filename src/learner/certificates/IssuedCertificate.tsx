import { useTranslate } from '~/core/translation/translate';
import { Spinner } from '~/shell/ui/display/Spinner';
import { RetryMessage } from '../RetryMessage';
import { CertificateSheet } from './CertificateSheet';
import type { IssuedCertificateState } from './useIssuedCertificate';

/** Draws a certificate that is loading, has loaded or has failed to load. */
export function IssuedCertificate({ record, refusal, error, loadAgain }: IssuedCertificateState) {
  const t = useTranslate();
  if (record) return <CertificateSheet record={record} />;
  if (refusal) return null;
  if (!error) return <Spinner />;
  return <RetryMessage text={t('vyx.ui.certificateloaderror')} error={error} onRetry={loadAgain} />;
}
