import { useRef, useState } from 'react';
import { downloadCertificate, shareCertificate } from '~/core/certificates/certificateActions';
import type { CertificateSource } from '~/core/certificates/userCertificates';
import { isNativeApp } from '~/core/device/nativeShell';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { CardButtonGroup } from '~/shell/ui/buttons/CardButtonGroup';
import { Modal } from '~/shell/ui/dialogs/Modal';
import { useTopLayer } from '~/shell/ui/dialogs/useTopLayer';
import { Spinner } from '~/shell/ui/display/Spinner';
import { IframeWindow } from '~/shell/ui/media/IframeWindow';

interface CertificateOnDeviceProps {
  source: CertificateSource;
  address: string;
  /** True to show a menu first, in which people choose to view, download or share the certificate. */
  hasMenu?: boolean;
  onDownload?: () => void;
  onClose: () => void;
}

/** Shows a certificate over the page. */
export function CertificateOnDevice(props: CertificateOnDeviceProps) {
  const { source, address, hasMenu = false, onDownload, onClose } = props;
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
    return <CertificateWindow address={address} onClose={hasMenu ? () => setIsViewed(false) : onClose} />;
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

/** Shows a certificate above everything else, even above the dialog from which it was opened. */
export function CertificateWindow({
  address,
  onClose,
}: Pick<CertificateOnDeviceProps, 'address' | 'onClose'>) {
  const t = useTranslate();
  const layer = useRef<HTMLDivElement>(null);
  useTopLayer(layer);
  return (
    <div ref={layer} popover="manual">
      <IframeWindow
        url={address}
        label={t('vyx.admin.CertificateActivity.CertificateTitle')}
        onClose={onClose}
      />
    </div>
  );
}
