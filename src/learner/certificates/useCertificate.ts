import { useRef, useState } from 'react';
import { printCertificate } from '~/core/certificates/certificateActions';
import { type CertificateSource, getUserCertificateUrl } from '~/core/certificates/userCertificates';
import { isNativeApp } from '~/core/device/nativeShell';
import { useAppDispatch } from '~/core/store/store';

/**
 * Shows learners their certificate: in a window of its own that prints it, or, on a device without such windows, over
 * the page. Then it has an address, for `CertificateOnDevice`.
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
      // A notice has told why.
    } finally {
      isOpening.current = false;
    }
  }
  return { address, open, close: () => setAddress(undefined) };
}
