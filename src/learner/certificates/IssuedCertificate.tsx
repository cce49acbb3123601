/*
 * Chooses what stands for each state of `useIssuedCertificate`: the sheet, nothing, a spinner, or
 * an error with a button to try again. The spinner is the case in which record, refusal and error
 * are all missing.
 */
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { EmptyState } from '../layout/EmptyState';
import { CertificateSheet } from './CertificateSheet';
import type { IssuedCertificateState } from './useIssuedCertificate';

/** Draws a certificate that is loading, has loaded or has failed to load. */
export function IssuedCertificate({ record, refusal, error, loadAgain }: IssuedCertificateState) {
  const t = useTranslate();
  if (record) return <CertificateSheet record={record} />;
  // `CertificateView` gives the reason in a notice and then leads home.
  if (refusal) return null;
  if (!error) return <Spinner />;
  return (
    <EmptyState icon="cloud" text={t('vyx.ui.certificateloaderror')}>
      <Button clickHandler={loadAgain}>{t('vyx.all.tryagain')}</Button>
    </EmptyState>
  );
}
