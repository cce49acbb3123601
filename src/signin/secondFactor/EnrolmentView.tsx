/*
 * Loads a new binding for an authenticator app, shows it as a QR code and as text, and registers
 * the app with its first code. The code boxes appear once the binding has arrived, because there
 * is nothing to verify before. Passing the check doesn't enter: it sets `isEnrolled`, which swaps
 * the QR code, the boxes and the back link for a success message and a button that calls
 * `startAgain`.
 */
import { QRCodeSVG } from 'qrcode.react';
import { useState } from 'react';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { useRequest } from '~/core/requests/useRequest';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/buttons/Button';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { FailedRequest } from '../FailedRequest';
import { StepTitle } from '../StepTitle';
import { BackLink } from './BackLink';
import { CodeCheck } from './CodeCheck';
import type { TotpViewProps } from './LoginFormTOTP';
import { createTotpQrCode, type TotpBinding } from './requests';

/**
 * Width and height of the QR code in pixels.
 */
const SIZE = 135;

/** Shows the QR code for an authenticator app, and checks the app's first code. */
export function EnrolmentView({ waiting, goBack, startAgain }: TotpViewProps) {
  const t = useTranslate();
  // Kept here and not in CodeCheck, because CodeCheck itself disappears when the code has passed.
  const [isEnrolled, setIsEnrolled] = useState(false);
  const { data, status, loadAgain } = useRequest(createTotpQrCode(waiting), '');
  // Undefined until the request has succeeded; Binding then shows a placeholder, and the code
  // boxes stay away.
  const binding = data?.result.binding;
  // Used twice: as the visible text above the boxes and as their name for screen readers.
  const register = t('vyx.admin.LoginFormTOTP.QRCodeRegister');

  return (
    <div className="LoginFormTOTP__QRCodeStep">
      <StepTitle>{t('vyx.admin.LoginFormTOTP.QRCodeTitle')}</StepTitle>
      <p className="LoginFormTOTP__app">{t('vyx.admin.LoginFormTOTP.QRCodeDescription')}</p>
      {status === 'failed' ? (
        <FailedRequest
          message={t('vyx.admin.LoginFormMultiFactorAuthentication.ErrorOnCreatedQRCode')}
          loadAgain={loadAgain}
        />
      ) : (
        !isEnrolled && <Binding binding={binding} />
      )}
      {isEnrolled && (
        <>
          <div className="LoginFormTOTP__QRCodeStep__SuccessfullyRegistered">
            <MessageAlert type="success">
              {t('vyx.admin.LoginFormMultiFactorAuthentication.SuccessVerified')}
            </MessageAlert>
          </div>
          <Button size="small" clickHandler={() => startAgain()}>
            {t('vyx.admin.LoginFormTOTP.QRCodeSuccessButton')}
          </Button>
        </>
      )}
      {binding && !isEnrolled && (
        <>
          <hr />
          <p>{register}</p>
          <CodeCheck
            waiting={waiting}
            authType="register"
            label={register}
            onPassed={() => setIsEnrolled(true)}
          />
        </>
      )}
      {!isEnrolled && <BackLink onClick={goBack} />}
    </div>
  );
}

/**
 * Draws the QR code or, without a binding, a loading placeholder in its place. The texts and the
 * copy button are there in both cases, with the button disabled while there is no secret to copy.
 */
function Binding({ binding }: { binding?: TotpBinding }) {
  const t = useTranslate();
  const dispatch = useAppDispatch();

  async function copy() {
    if (!binding) return;
    // The notice waits for the clipboard: if the browser refuses the write, the promise rejects
    // and nobody is told that the secret was copied.
    await navigator.clipboard.writeText(binding.secret);
    dispatch(addNotificationSuccess(t('vyx.ui.secondfactor.copied')));
  }

  return (
    <>
      {binding ? (
        <QRCodeSVG value={binding.uri} size={SIZE} title={t('vyx.admin.LoginFormTOTP.QRCodeDetails')} />
      ) : (
        <div className="LoginFormTOTP__QRCodeStep__QRCode--isLoading" />
      )}
      <p>{t('vyx.admin.LoginFormTOTP.QRCodeDetails')}</p>
      <p>{t('vyx.admin.LoginFormTOTP.QRCodeDetails2')}</p>
      {/* The secret is also shown as text, because browsers may block the clipboard. */}
      <code className="LoginFormTOTP__secret">{binding?.secret}</code>
      <Button look="outlined" size="small" icon="copy" disabled={!binding} clickHandler={copy}>
        {t('vyx.admin.LoginFormTOTP.QRCodeCopyButton')}
      </Button>
    </>
  );
}
