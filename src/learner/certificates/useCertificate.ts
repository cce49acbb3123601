import { useRef, useState } from 'react';
import { printCertificate } from '~/core/certificates/certificateActions';
import { type CertificateSource, getUserCertificateUrl } from '~/core/certificates/userCertificates';
import { isNativeApp } from '~/core/device/nativeShell';
import { useAppDispatch } from '~/core/store/store';

/**
 * Opens a certificate in a new window that prints it. The mobile app can't open windows, so there the hook
 * returns an `address` to show on the page.
 */
export function useCertificate(source: CertificateSource, isOnDevice = isNativeApp()) {
  const dispatch = useAppDispatch();
  const [address, setAddress] = useState<string>();
  const isOpening = useRef(false);

  async function open() {
    if (isOpening.current) return;
    isOpening.current = true;
    try {
      if (isOnDevice) setAddress(await dispatch(getUserCertificateUrl(source)));
      else await dispatch(printCertificate(source));
    } catch {
      // A notice has already reported the failure.
    } finally {
      isOpening.current = false;
    }
  }
  return { address, open, close: () => setAddress(undefined) };
}
