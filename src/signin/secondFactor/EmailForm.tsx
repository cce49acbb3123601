/*
 * Saves an e-mail address for a person who has none yet, sends a code to them and then reports the
 * address to the parent. The order matters: `onSaved` makes LoginFormMultiFactorAuthentication
 * replace this form with EmailedCodeForm, so it comes last. A failed save stops the sequence and
 * its message appears above the fields.
 */
import { useState } from 'react';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { changeEmail } from '~/core/session/accountServices';
import { useAppDispatch } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { useTranslate } from '~/core/translation/translate';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputText } from '~/shell/ui/inputs/InputText';
import { findByLogin } from '../signInWith';
import { sendCode, type Waiting } from './requests';

interface EmailFormProps {
  waiting: Waiting;
  onSaved: (email: string) => void;
}

/** Asks for the e-mail address for the codes, twice to avoid mistakes. */
export function EmailForm({ waiting, onSaved }: EmailFormProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [email, setEmail] = useState('');
  // Two empty fields are equal as well, so the submit button tests `!email` besides comparing both
  // values.
  const [confirmation, setConfirmation] = useState('');

  const { isBusy, error, submit } = useSubmit(async () => {
    const saved = await dispatch(changeEmail(waiting, email, confirmation)).catch(async (failure) => {
      // Checks whether the address is saved already, because the service refuses it the second time if its
      // first response was lost.
      const found = await dispatch(findByLogin(waiting.customerId, waiting.login)).catch(() => undefined);
      // If the lookup fails too, `found` is undefined and the first failure is thrown again,
      // because that one tells the person why saving didn't work.
      if (found?.result?.email !== email) throw failure;
      return found;
    });
    dispatch(addNotificationSuccess(t('vyx.ui.secondfactor.emailsaved')));
    // `sendCode` catches its own failure and shows it as a notice, so the person still reaches the
    // code form and can ask for another code there.
    await dispatch(sendCode(waiting, t('vyx.ui.secondfactor.sent')));
    // The address returned by the service takes precedence over the typed one, which is the
    // fallback if the response has none.
    onSaved(saved.result?.email ?? email);
  });

  return (
    <form
      className="LoginFormAuthenticaion_inform_email"
      aria-labelledby="LoginForm__title"
      noValidate
      onSubmit={submit}
    >
      <p>{t('vyx.admin.LoginFormMultiFactorAuthentication.InformEmail')}</p>
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
      <InputText
        id="email"
        type="email"
        autoComplete="email"
        label={getLoginText('', 'E-mail')}
        value={email}
        onChange={(event) => setEmail(event.target.value)}
      />
      <InputText
        id="confirmEmail"
        type="email"
        autoComplete="email"
        label={t('vyx.admin.LoginFormMultiFactorAuthentication.ConfirmEmail')}
        value={confirmation}
        onChange={(event) => setConfirmation(event.target.value)}
      />
      <SubmitButton disabled={!email || email !== confirmation} isBusy={isBusy}>
        {t('vyx.admin.LoginFormMultiFactorAuthentication.Continue')}
      </SubmitButton>
    </form>
  );
}
