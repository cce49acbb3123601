/*
 * Checks the code that a person received by e-mail and, if it is right, enters with the key of the
 * waiting sign-in. Submitting and resending are separate paths: a wrong code appears as an error
 * in the form, whereas the outcome of resending appears as a notice. Showing this form sends no
 * code by itself; EmailForm does so before it switches here.
 */
import { useState } from 'react';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { useAppDispatch } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputText } from '~/shell/ui/inputs/InputText';
import type { StepWays } from '../steps';
import { isRefused, sendCode, validateMfaToken, type Waiting } from './requests';

interface EmailedCodeFormProps extends Pick<StepWays, 'enter'> {
  waiting: Waiting;
}

export function EmailedCodeForm({ waiting, enter }: EmailedCodeFormProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [code, setCode] = useState('');
  const [isSending, setIsSending] = useState(false);

  const { isBusy, error, submit } = useSubmit(async () => {
    try {
      // Spaces around a pasted code are removed. A refused code still passes if the key already
      // opens a session, so submitting again after a lost response works.
      await dispatch(validateMfaToken(waiting, code.trim()));
    } catch (failure) {
      // Replaces just the refusals (4xx) with a text about the wrong code; a network or server
      // failure keeps its own message.
      throw isRefused(failure) ? new Error(t('vyx.ui.secondfactor.wrongcode')) : failure;
    }
    dispatch(addNotificationSuccess(t('vyx.ui.secondfactor.passed')));
    await enter(waiting.challenge.key);
  });

  async function resend() {
    setIsSending(true);
    // `sendCode` handles its failures itself and doesn't reject, so the next line runs and enables
    // the button again without a `finally`.
    await dispatch(sendCode(waiting, t('vyx.ui.secondfactor.resent'), code));
    setIsSending(false);
  }

  return (
    <form aria-labelledby="LoginForm__title" onSubmit={submit}>
      <p>
        <span className="LoginFormAuthenticaion_sended_code_message" />
        <span className="LoginFormAuthenticaion_inform_code_message">
          {t('vyx.admin.LoginFormMultiFactorAuthentication.InformCode')}
        </span>
      </p>
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
      <InputText
        id="mfaCode"
        label={t('vyx.admin.LoginFormMultiFactorAuthentication.InformCodePlaceholder')}
        autoComplete="one-time-code"
        value={code}
        onChange={(event) => setCode(event.target.value)}
      />
      <SubmitButton disabled={!code.trim()} isBusy={isBusy}>
        {t('vyx.admin.LoginFormMultiFactorAuthentication.Authenticate')}
      </SubmitButton>
      <div className="LoginForm__links">
        <button type="button" disabled={isBusy || isSending} onClick={resend}>
          {t('vyx.admin.LoginFormMultiFactorAuthentication.ResendCode')}
        </button>
      </div>
    </form>
  );
}
