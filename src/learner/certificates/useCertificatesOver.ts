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
 * Returns a function that tells whether a track's certificate has expired; undefined while the learner's
 * certificates load. If loading them fails, no certificate counts as expired.
 */
export function useCertificatesOver(isNeeded: boolean): ((trackId: string) => boolean) | undefined {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const certificates = useAppSelector(selectUserCertificates);
  const [isSettled, setIsSettled] = useState(false);
  useEffect(() => {
    if (!isNeeded) return;
    dispatch(loadOwnCertificates(customerId, userId)).then(() => setIsSettled(true));
    return () => void dispatch(clearUserCertificates());
  }, [dispatch, customerId, userId, isNeeded]);
  if (!isSettled) return;
  return (trackId) => isCertificateOver(certificates, { entityTypeId: 'TR', entityId: trackId });
}
