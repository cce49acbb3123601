/*
 * Checks a code of an app that is already set up and enters with the key of the waiting sign-in.
 * CodeCheck does the request and calls `signIn` after a pass; wrong codes stay inside CodeCheck.
 * People who lost their app leave through `show('help')`.
 */
import { addNotificationSuccess } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { Icon } from '~/shell/ui/display/Icon';
import { StepTitle } from '../StepTitle';
import { BackLink } from './BackLink';
import { CodeCheck } from './CodeCheck';
import type { TotpViewProps } from './LoginFormTOTP';

/** Asks for a code of the authenticator app. */
export function VerifyView({ waiting, app, show, goBack, enter }: TotpViewProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // Serves as the visible instruction and as the name of the code boxes for screen readers.
  const description = t('vyx.admin.LoginFormTOTP.VerifyTokenDescription');

  function signIn() {
    dispatch(
      addNotificationSuccess(t('vyx.admin.LoginFormMultiFactorAuthentication.SuccessOnValidateNumber')),
    );
    // This is the key that was sent along with the code, so it belongs to the sign-in that has
    // just passed. CodeCheck doesn't wait for `enter` and keeps its spinner meanwhile.
    enter(waiting.challenge.key);
  }

  return (
    <div className="LoginFormTOTP__VerifyTokenNumberContainer">
      <span className="LoginFormTOTP__lock">
        <Icon name="lock" />
      </span>
      <StepTitle>{t('vyx.admin.LoginFormTOTP.VerifyTokenTitle')}</StepTitle>
      <p className="LoginFormTOTP__app">{app}</p>
      <p>{description}</p>
      <CodeCheck waiting={waiting} authType="challenge" label={description} onPassed={signIn} />
      <p>
        <strong>{t('vyx.admin.LoginFormTOTP.VerifyTokenHelpMessage')}</strong>{' '}
        {t('vyx.admin.LoginFormTOTP.VerifyTokenHelpMessage2')}
      </p>
      <hr />
      <div className="LoginForm__links">
        <button type="button" className="LoginFormTOTP__ClickHereLink" onClick={() => show('help')}>
          {t('vyx.admin.LoginFormMultiFactorAuthentication.LostAccessToAuth')}
        </button>
      </div>
      <BackLink onClick={goBack} />
    </div>
  );
}
