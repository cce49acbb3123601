/*
 * Renders a button and, after a click, a full-screen dialog with the certificate as the form holds
 * it at that moment. The click calls read, turns the file names of both pictures into addresses
 * and stores the result in state, which is what opens the dialog. Clicking outside clears the
 * state and so closes it.
 */
import { useState } from 'react';
import { backgroundAddress } from '~/core/certificates/backgroundAddress';
import type { UserCertificateDetail } from '~/core/certificates/userCertificates';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { CertificateSheet } from '~/learner/certificates/CertificateSheet';
import { Button } from '~/shell/ui/buttons/Button';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { certificatePreviewSample } from './certificatePreviewSample';

interface CertificatePreviewProps {
  /** translation keys of the button's label and of the preview's title */
  label: string;
  title: string;
  /** returns the certificate from the form, with the file names of its pictures */
  read: () => Partial<UserCertificateDetail>;
}

/** A button that shows a certificate with sample data, as learners will see it. */
export function CertificatePreview({ label, title, read }: CertificatePreviewProps) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  // Spread over the sample at the top level, so a key that is present replaces the sample's value
  // even if it is undefined.
  const [shown, setShown] = useState<Partial<UserCertificateDetail>>();

  // The form is read once per click, so later changes to it appear only when the button is clicked
  // again.
  function show() {
    const { certificate, ...record } = read();
    // An undefined or empty file name is passed on as it is, so no address is built for a picture
    // that is not set.
    const addressOf = (file: string | undefined) => file && backgroundAddress(customerId, file);
    setShown({
      ...record,
      certificate: certificate && {
        ...certificate,
        background_url: addressOf(certificate.background_url),
        verse_background_url: addressOf(certificate.verse_background_url),
      },
    });
  }
  return (
    <div className="Preview__Button FormEngine__Field">
      <Button look="outlined" size="small" icon="certificate" clickHandler={show}>
        {t(label)}
      </Button>
      {shown && (
        <Modal
          fullscreen
          customClass="CertificateForm__Preview"
          title={t(title)}
          onClickOutside={() => setShown(undefined)}
        >
          <CertificateSheet record={{ ...certificatePreviewSample, customer_id: customerId, ...shown }} />
        </Modal>
      )}
    </div>
  );
}
