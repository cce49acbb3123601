/*
 * Draws one loaded certificate as a first page with title, text and optional QR code, and a second
 * page when there is something to put on it. The record supplies the content: its `certificate`
 * gives pictures, title and QR settings, while `fillCertificateText` turns the record into the
 * texts of both pages. `useSheetZoom` measures the outer frame through `ref`, and the zoom goes on
 * the article inside it, so the measured element isn't the scaled one. A style sheet from the
 * customer's own folder is linked ahead of the article.
 */
import { QRCodeSVG } from 'qrcode.react';
import { useMemo, useState } from 'react';
import { fillCertificateText } from '~/core/certificates/certificateText';
import { certificateAddress, type UserCertificateDetail } from '~/core/certificates/userCertificates';
import { appConfig } from '~/core/config';
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '~/shell/ui/display/classNames';
import { PlacedHtml } from '~/shell/ui/display/HtmlContent';
import './CertificateSheet.css';
import { useSheetZoom } from './useSheetZoom';

/** Endings of the class that places the QR code on the certificate, by the service's id of the position. */
const QRCODE_PLACES: Record<number, string> = {
  1: 'top',
  2: 'top-right',
  3: 'top-left',
  4: 'left',
  5: 'right',
  6: 'bottom-right',
  7: 'bottom-left',
  8: 'bottom',
};
const FIRST_PAGE = 'CertificateView__first-page';

/**
 * `page` is the class prefix of the page that the picture belongs to. The empty `alt` marks the
 * picture as decoration, so screen readers skip it.
 */
const Background = ({ address, page }: { address?: string; page: string }) =>
  address ? <img className={`${page}__background`} src={address} alt="" /> : null;

/** Draws a certificate as it is printed, scaled to the available width. */
export function CertificateSheet({ record }: { record: UserCertificateDetail }) {
  const t = useTranslate();
  const { ref, zoom } = useSheetZoom();
  // Memoized because each change of `zoom` renders the sheet again, though the texts depend only
  // on the record and the language.
  const { certificateText, programContent } = useMemo(() => fillCertificateText(record, t), [record, t]);
  const { certificate, customer_id, user_certificate_guid } = record;
  // React calls the initializer once per mount, so the style sheet's address stays the same while
  // the sheet renders again. A fresh time in each render would make the browser load the style
  // sheet anew every time.
  const [openedAt] = useState(Date.now);
  // Either a text or a background is enough for a second page. With neither, the first page gets
  // the `--unique` class.
  const hasSecondPage = Boolean(programContent || certificate?.verse_background_url);
  // A missing position counts as 2, and an id outside the table, such as 9, finds nothing and
  // takes the last fallback. Both end at 'top-right'.
  const place = QRCODE_PLACES[certificate?.qrcode_position_id ?? 2] ?? 'top-right';

  return (
    <div ref={ref} className="CertificateView__frame">
      <link
        rel="stylesheet"
        href={`${appConfig().s3.BASE_BUCKET_URL}/${customer_id}/custom/custom-vyx.css?r=${openedAt}`}
      />
      <article
        className={classNames('CertificateView', `CertificateView-${certificate?.certificate_id}`)}
        style={{ zoom }}
      >
        <div className={classNames(FIRST_PAGE, !hasSecondPage && `${FIRST_PAGE}--unique`)}>
          <Background address={certificate?.background_url} page={FIRST_PAGE} />
          <div className={`${FIRST_PAGE}__content`}>
            {certificate?.enable_qrcode && (
              <div
                className={`${FIRST_PAGE}__content--qrcode CertificateView__first-page__content--qrcode-${place}`}
              >
                <QRCodeSVG
                  value={certificateAddress(user_certificate_guid)}
                  size={58}
                  title={t('vyx.ui.certificateqrcode')}
                />
              </div>
            )}
            <h1
              className={classNames(
                `${FIRST_PAGE}__content--title`,
                !certificate?.title && `${FIRST_PAGE}__content--title-hidden`,
              )}
            >
              {certificate?.title || '-'}
            </h1>
            <PlacedHtml className={`${FIRST_PAGE}__content--text`} html={certificateText} />
          </div>
        </div>
        {hasSecondPage && (
          <div className="CertificateView__second-page">
            <Background address={certificate?.verse_background_url} page="CertificateView__second-page" />
            <div className="CertificateView__second-page__content">
              <PlacedHtml className="CertificateView__second-page__content--text" html={programContent} />
            </div>
          </div>
        )}
      </article>
    </div>
  );
}
