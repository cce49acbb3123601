import { useRef, useState } from 'react';
import { printCertificate } from '~/core/certificates/certificateActions';
import { type CertificateSource, findCertificateGuid } from '~/core/certificates/userCertificates';
import { isNativeApp } from '~/core/device/nativeShell';
import { useAppDispatch } from '~/core/store/store';

/**
 * Opens a certificate in a new window that prints it. The mobile app can't open windows, so there the hook
 * returns the `guid` of the certificate to show on the page.
 */
export function useCertificate(source: CertificateSource, isOnDevice = isNativeApp()) {
  const dispatch = useAppDispatch();
  const [guid, setGuid] = useState<string>();
  const isOpening = useRef(false);

  async function open() {
    if (isOpening.current) return;
    isOpening.current = true;
    try {
      if (isOnDevice) setGuid(await dispatch(findCertificateGuid(source)));
      else await dispatch(printCertificate(source));
    } catch {
      // A notice has already reported the failure.
    } finally {
      isOpening.current = false;
    }
  }
  return { guid, open, close: () => setGuid(undefined) };
}
