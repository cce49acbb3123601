/*
 * Loads or issues the learner's certificate, shows it on the page and completes the activity when
 * it is printed. The hook supplies the record, and its arrival is reported to the parent as an
 * answer. The button on the page and the parent's confirm button both run print, which either
 * opens the print address and finishes at once, or opens a menu on devices and finishes when that
 * closes.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useState } from 'react';
import { useParams } from 'react-router';
import { openUrl } from '~/core/addresses/addresses';
import { selectActivityCertificate } from '~/core/certificates/certificateActivity';
import { certificateAddress } from '~/core/certificates/userCertificates';
import { isNativeApp } from '~/core/device/nativeShell';
import { isTouchDevice } from '~/core/device/platform';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { selectIsEditorModeEnabled } from '~/core/user/editorMode';
import { CertificateOnDevice } from '~/learner/certificates/CertificateOnDevice';
import { CertificateSheet } from '~/learner/certificates/CertificateSheet';
import { LinkedinAddToProfileButton, LinkedinShareButton } from '~/learner/certificates/LinkedinButtons';
import { Button } from '~/shell/ui/buttons/Button';
import { HtmlContent } from '~/shell/ui/display/HtmlContent';
import { Spinner } from '~/shell/ui/display/Spinner';
import { ActivityMessage } from '../ActivityMessage';
import type { ActivityPlayerProps } from '../contract';
import './CertificateActivity.css';
import { useActivityCertificate } from './useActivityCertificate';

/**
 * The same value is reported as the answer and sent on completion, so both calls must keep using
 * this constant.
 */
const TAKEN = '100';

/**
 * Issues a certificate. Printing completes the activity. On touch screens a menu offers to view, download or
 * share instead, and closing the menu completes the activity.
 */
export function CertificateActivity(props: ActivityPlayerProps) {
  const { activity, round, onActivityCompleted, onActivityAnswerChange, confirmRef } = props;
  const t = useTranslate();
  const { competitionId = '' } = useParams();
  const { record, error, isLoading, retry } = useActivityCertificate(
    competitionId,
    round,
    activity.activityId,
  );
  const { statement, enable_linkedin_button } = useAppSelector(selectActivityCertificate);
  // Appended to the class names of the button wrappers below, so the stylesheet can tell editor
  // mode apart.
  const mode = useAppSelector(selectIsEditorModeEnabled) ? '__EditorModeOn' : '';
  const isOnDevice = isNativeApp() || isTouchDevice();
  const [isMenuOpen, setIsMenuOpen] = useState(false);

  const isThere = record !== undefined;
  // An effect event sees the latest activity and callback without being a dependency. The effect
  // below therefore runs on mount and when isThere flips, not whenever the parent passes a new
  // callback.
  const tellReady = useEffectEvent(() => onActivityAnswerChange(activity, isThere ? TAKEN : undefined));
  // biome-ignore lint/correctness/useExhaustiveDependencies: there is nothing to confirm without it
  useEffect(() => {
    // The first run, without a record, reports undefined; once the record arrives, the run reports
    // TAKEN.
    tellReady();
  }, [isThere]);

  // Shared end of both paths. Closing the menu first is harmless on the desktop path, where it was
  // not open.
  function finish() {
    setIsMenuOpen(false);
    onActivityCompleted(activity, TAKEN);
  }

  function print() {
    // The confirm handle exists even while the record is loading or has failed, so a call at that
    // time must do nothing.
    if (!record) return;
    // Does not finish yet: completion waits for the menu's onClose, so the learner can still view
    // or download the certificate.
    if (isOnDevice) return setIsMenuOpen(true);
    openUrl(`${certificateAddress(record.user_certificate_guid)}?print=true`);
    finish();
  }
  // Without a dependency list the handle is renewed after each render, so the parent's confirm
  // button calls the print that sees the current record. It has to stay above the early returns,
  // because hooks must run in the same order on each render.
  useImperativeHandle(confirmRef, () => print);

  // Loading is tested before the missing record; the other way round, the error message would
  // appear while the request is still running.
  if (isLoading) return <Spinner />;
  if (!record) return <ActivityMessage kind="error" error={error} onRetry={retry} />;
  // Identifies the certificate by activity ('AT'), whereas the round's buttons in the menu use
  // 'RD' and the round's id.
  const source = { entityTypeId: 'AT', entityId: activity.activityId } as const;
  return (
    <div className="CertificateActivity">
      {isMenuOpen && (
        <CertificateOnDevice hasMenu source={source} guid={record.user_certificate_guid} onClose={finish} />
      )}
      {statement && (
        <div className="CertificateActivity__Statement">
          <HtmlContent html={statement} />
        </div>
      )}
      <section
        className="CertificateActivity__Body"
        aria-label={t('vyx.admin.CertificateActivity.CertificateTitle')}
      >
        <CertificateSheet record={record} />
      </section>
      <div className="CertificateActivity__Buttons">
        {enable_linkedin_button && (
          <>
            <div className={`CertificateActivity__LinkedinButtonShareInProfile${mode}`}>
              <LinkedinAddToProfileButton {...source} />
            </div>
            <div className={`CertificateActivity__LinkedinButton${mode}`}>
              <LinkedinShareButton {...source} />
            </div>
          </>
        )}
        <div className={`CertificateActivity__PrintButton${mode}`}>
          <div className="PrintButton_Wrapper">
            <Button look="outlined" size="small" icon="print" customClass="PrintButton" clickHandler={print}>
              {t('vyx.admin.CertificateActivity.PrintOut')}
            </Button>
          </div>
        </div>
      </div>
    </div>
  );
}
