import { useState } from 'react';
import type { UserCertificateDetail } from '~/core/certificates/userCertificates';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { CertificateSheet } from '~/learner/certificates/CertificateSheet';
import { Button } from '~/shell/ui/Button';
import { Modal } from '~/shell/ui/Modal';
import { certificatePreviewSample } from './certificatePreviewSample';

/** Shows a certificate as learners will have it, with the data of somebody who does not exist. */
export function CertificatePreview({ read }: { read: () => Partial<UserCertificateDetail> }) {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const [shown, setShown] = useState<Partial<UserCertificateDetail>>();
  return (
    <div className="Preview__Button FormEngine__Field">
      <Button type="2" size="2" icon="certificate" clickHandler={() => setShown(read())}>
        {t('vyx.admin.ActivityFormCertificate.SeePreview')}
      </Button>
      {shown && (
        <Modal
          fullscreen
          customClass="CertificateForm__Preview"
          title={t('vyx.admin.ActivityFormCertificate.LblPreviewTitle')}
          onClickOutside={() => setShown(undefined)}
        >
          <CertificateSheet record={{ ...certificatePreviewSample, customer_id: customerId, ...shown }} />
        </Modal>
      )}
    </div>
  );
}
