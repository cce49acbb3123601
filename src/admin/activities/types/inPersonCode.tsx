/*
 * Defines the editor for `presencial_qrcode` activities, which shows an attendance code instead of
 * asking for more values. The code is derived from the signed-in customer's id and the activity's
 * id, and nothing here writes to the form. Until the activity has an id, a warning takes the
 * code's place.
 */
import { QRCodeCanvas } from 'qrcode.react';
import { useWatch } from 'react-hook-form';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Help } from '~/shell/ui/dialogs/Help';
import { classNames } from '~/shell/ui/display/classNames';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { activityEditor } from '../activityEditor';
import type { ActivityValues } from '../activityValues';
import './inPersonCode.css';

/**
 * Class of the section and prefix of the class for the written code. It differs from the `block`
 * given to `activityEditor` below, so the two can't be swapped.
 */
const BLOCK = 'ActivityFormQrcodeInpersonQrcodes';
/**
 * Pixels per side of the QR code. People save it as a picture, and print it larger than this page shows it.
 */
const POSTER = 960;

/**
 * The codes that learners scan to prove their attendance. Printed codes must keep working, so never change
 * their content.
 */
function AttendanceCodes() {
  const t = useTranslate();
  const { customerId } = useAppSelector(selectIdentity);
  const id: ActivityValues['activity_id'] = useWatch({ name: 'activity_id' });
  // With customer 12 and activity 345, the QR code holds "12_345", while the text below it shows
  // just "345". The canvas is drawn at 960 pixels per side and styled down to 240, so a saved
  // picture has four times the displayed width.
  return (
    <section
      className={classNames(BLOCK, 'FormEngine__Field')}
      aria-label={t('vyx.admin.ActivityFormQrcodeQrcodeInperson.LblName')}
    >
      <p className="FieldFrame__caption">{t('vyx.admin.ActivityFormQrcodeQrcodeInperson.LblName')}</p>
      {id ? (
        <>
          <QRCodeCanvas
            value={`${customerId}_${id}`}
            size={POSTER}
            style={{ width: 240, height: 240 }}
            marginSize={2}
            role="img"
            aria-label="qr code"
          />
          <div>
            {t('vyx.admin.ActivityFormQrcodeQrcodeInperson.ConfirmationCode')}{' '}
            <Help>{t('vyx.admin.ActivityFormQrcodeQrcodeInperson.ConfirmationCodeHelp')}</Help>
          </div>
          <p className={`${BLOCK}__code`}>{id}</p>
        </>
      ) : (
        <MessageAlert type="warning">
          {t('vyx.admin.ActivityFormQrcodeQrcodeInperson.MessageAlert')}
        </MessageAlert>
      )}
    </section>
  );
}

export default activityEditor({
  type: 'presencial_qrcode',
  block: 'ActivityFormQrcodeQrcodeInperson',
  startsPermissionAnew: true,
  reopensNew: true,
  basic: [{ tab: 'basic', component: AttendanceCodes }],
});
