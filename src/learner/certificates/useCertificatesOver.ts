import { useEffect, useState } from 'react';
import {
  clearUserCertificates,
  isCertificateOver,
  loadOwnCertificates,
  selectUserCertificates,
} from '~/core/certificates/userCertificates';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';

/**
 * Tells whether a track's certificate is no longer valid; nothing until that is known. A list that cannot be had
 * takes none away.
 */
export function useCertificatesOver(isNeeded: boolean): ((trackId: string) => boolean) | undefined {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const certificates = useAppSelector(selectUserCertificates);
  const [isAnswered, setIsAnswered] = useState(false);
  useEffect(() => {
    if (!isNeeded) return;
    dispatch(loadOwnCertificates(customerId, userId)).then(() => setIsAnswered(true));
    return () => void dispatch(clearUserCertificates());
  }, [dispatch, customerId, userId, isNeeded]);
  if (!isAnswered) return;
  return (trackId) => isCertificateOver(certificates, { entityTypeId: 'TR', entityId: trackId });
}
