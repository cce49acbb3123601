import {
  CertificateStatus,
  loadUserCertificateAsync,
  type UserCertificateDetail,
} from '~/core/certificates/userCertificates';
import { useRequest } from '~/core/requests/useRequest';

/** Key of the text that tells why the certificate can't be shown. */
function refusalOf(record: UserCertificateDetail | undefined): string | undefined {
  if (!record) return 'vyx.admin.CertificateView.LblStatusNotFound';
  if (record.status_id === CertificateStatus.annulled) return 'vyx.admin.CertificateView.LblStatusAnnulled';
  if (record.status_id === CertificateStatus.expired) return 'vyx.admin.CertificateView.LblStatusExpired';
}

/**
 * Loads a certificate by the id in its address. Returns either the valid record or the reason for a refusal.
 */
export function useIssuedCertificate(guid: string) {
  const request = loadUserCertificateAsync(guid, { silent: true });
  const { status, data, error, loadAgain } = useRequest(request, guid);
  const refusal = status === 'loaded' ? refusalOf(data) : undefined;
  return { record: refusal ? undefined : data, refusal, error, loadAgain };
}

export type IssuedCertificateState = ReturnType<typeof useIssuedCertificate>;
