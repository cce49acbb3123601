import { useState } from 'react';
import { createPortal } from 'react-dom';
import { downloadCertificate, shareCertificate } from '~/core/certificates/certificateActions';
import type { CertificateSource } from '~/core/certificates/userCertificates';
import { isNativeApp } from '~/core/device/nativeShell';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { Spinner } from '~/shell/ui/display/Spinner';
import { EmptyState } from '../layout/EmptyState';
import { IssuedCertificate } from './IssuedCertificate';
import { useIssuedCertificate } from './useIssuedCertificate';

interface CertificateOnDeviceProps extends CertificateWindowProps {
  source: CertificateSource;
  /** True to show a menu first, in which people choose to view, download or share the certificate. */
  hasMenu?: boolean;
  onDownload?: () => void;
}

/** Shows a certificate over the page. */
export function CertificateOnDevice(props: CertificateOnDeviceProps) {
  const { source, guid, hasMenu = false, onDownload, onClose } = props;
  const dispatch = useAppDispatch();
  const t = useTranslate();
  const [isViewed, setIsViewed] = useState(!hasMenu);
  const [isBusy, setIsBusy] = useState(false);

  /** Runs an action of the menu. After a failure, a notice tells the learner and the menu stays open. */
  async function run(action: () => Promise<unknown>) {
    if (isBusy) return;
    setIsBusy(true);
    await action().catch((error: unknown) => console.error(error));
    setIsBusy(false);
  }

  async function download() {
    if (!(await dispatch(downloadCertificate(source)))) return;
    onDownload?.();
    const isOfTrack = source.entityTypeId === 'TR';
    const text = isOfTrack
      ? 'vyx.track.certificateDownloadSuccessfully'
      : 'vyx.admin.CertificateActivity.CertificateDownloadSuccessfully';
    dispatch(addNotificationSuccess(t(text)));
  }

  if (isViewed) {
    return <CertificateWindow guid={guid} onClose={hasMenu ? () => setIsViewed(false) : onClose} />;
  }
  return (
    <Modal title={t('vyx.admin.CertificateActivity.CertificateTitle')} onClickOutside={onClose}>
      <CardButtonGroup
        options={[
          {
            icon: 'certificate',
            label: t('vyx.admin.CertificateActivity.ViewCertificate'),
            onClick: () => setIsViewed(true),
          },
          {
            icon: 'download',
            label: t('vyx.admin.CertificateActivity.DownloadCertificate'),
            onClick: () => run(download),
          },
          {
            icon: 'retweet',
            label: t('vyx.admin.CertificateActivity.ShareCertificate'),
            // Only the mobile shell can open the device's sharing menu.
            visible: isNativeApp(),
            onClick: () => run(() => dispatch(shareCertificate(source))),
          },
        ]}
      />
      {isBusy && <Spinner fullscreen />}
    </Modal>
  );
}

interface CertificateWindowProps {
  /** id in the certificate's address */
  guid: string;
  onClose: () => void;
}

/** Shows a certificate in a dialog, or the reason why it can't be shown. */
export function CertificateWindow({ guid, onClose }: CertificateWindowProps) {
  const t = useTranslate();
  const certificate = useIssuedCertificate(guid);
  return createPortal(
    <Modal fullscreen title={t('vyx.admin.CertificateActivity.CertificateTitle')} onClickOutside={onClose}>
      {certificate.refusal && <EmptyState icon="award" text={t(certificate.refusal)} />}
      <IssuedCertificate {...certificate} />
    </Modal>,
    // Styles of the part around the button, such as the light text of a dark gallery, must not change the
    // dialog.
    document.querySelector('.App') ?? document.body,
  );
}
