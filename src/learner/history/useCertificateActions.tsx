/*
 * Gives a page two actions for certificates and the element `viewer`, which the page must render,
 * because on touch devices and in the native app `view` only stores the guid that `viewer` shows.
 * Elsewhere `view` opens the certificate's address for printing. Sharing first draws the
 * certificate as an image and then opens a LinkedIn page with that image's address.
 */
import { type ReactNode, useRef, useState } from 'react';
import { openUrl, openWhenKnown } from '~/core/addresses/addresses';
import { drawCertificate } from '~/core/certificates/certificateActions';
import { certificateAddress } from '~/core/certificates/userCertificates';
import { isNativeApp } from '~/core/device/nativeShell';
import { isTouchDevice } from '~/core/device/platform';
import { useAppDispatch } from '~/core/store/store';
import { CertificateWindow } from '../certificates/CertificateOnDevice';
import { linkedinPage, SHARE_PAGE } from '../certificates/LinkedinButtons';

/**
 * Functions that open or share a certificate from the learner's history. On a phone, certificates open over
 * the page.
 */
export function useCertificateActions(): {
  view: (guid: string) => void;
  share: (guid: string) => Promise<void>;
  viewer: ReactNode;
} {
  const dispatch = useAppDispatch();
  const [shown, setShown] = useState<string>();
  // A ref changes at once, without waiting for a render, so a quick second click is already
  // ignored.
  const isSharing = useRef(false);

  function view(guid: string) {
    if (isNativeApp() || isTouchDevice()) setShown(guid);
    else openUrl(`${certificateAddress(guid)}?print=true`);
  }

  async function share(guid: string) {
    if (isSharing.current) return;
    isSharing.current = true;
    await openWhenKnown(async () => {
      const made = await dispatch(drawCertificate(guid, 'image'));
      return made && linkedinPage(SHARE_PAGE, { url: made.address });
    }).catch(console.error);
    // Also runs after a failure, because `catch` has absorbed the rejection; otherwise sharing
    // would stay blocked.
    isSharing.current = false;
  }

  const viewer = shown && <CertificateWindow guid={shown} onClose={() => setShown(undefined)} />;
  return { view, share, viewer };
}
