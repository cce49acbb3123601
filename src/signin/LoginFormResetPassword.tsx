/*
 * Requests a password reset for an e-mail address within the chosen company, then moves to a
 * confirmation step. The confirmation has a single button, which starts the sign-in again.
 */
import { useState } from 'react';
import { forgetPassword } from '~/core/session/accountServices';
import { useAppDispatch } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputText } from '~/shell/ui/inputs/InputText';
import type { StepProps } from './steps';

/** Asks for the e-mail address for the password reset. */
export function LoginFormResetPassword({ instance, goTo, goBack }: StepProps) {
  const dispatch = useAppDispatch();
  const [email, setEmail] = useState('');
  // Moves on only after the request has succeeded. If it is rejected, `goTo` is skipped and the
  // form stays open with the typed address.
  const { isBusy, error, submit } = useSubmit(async () => {
    await dispatch(forgetPassword(instance.customerId, email));
    goTo('resetsent');
  });

  // `noValidate` turns off the browser's own check of the e-mail format, so the form itself
  // requires only that the field isn't empty.
  return (
    <form aria-labelledby="LoginForm__title" noValidate onSubmit={submit}>
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
      <InputText
        id="email"
        type="email"
        autoComplete="email"
        label={getLoginText('', 'E-mail')}
        value={email}
        onChange={(event) => setEmail(event.target.value)}
      />
      <SubmitButton disabled={!email} isBusy={isBusy}>
        {getLoginText('', 'Enviar')}
      </SubmitButton>
      <div className="LoginForm__links">
        <button type="button" disabled={isBusy} onClick={goBack}>
          {getLoginText('', 'Cancelar')}
        </button>
      </div>
    </form>
  );
}

export function ResetPasswordSent({ startAgain }: StepProps) {
  // Passes no login to `startAgain`, unlike the password change, because this step knows just the
  // e-mail address that was typed before it, not a login.
  const { submit } = useSubmit(() => startAgain());
  return (
    <form aria-labelledby="LoginForm__title" aria-describedby="resetSent" onSubmit={submit}>
      <div id="resetSent">
        <MessageAlert type="success">{getLoginText('', 'Redefinicao-enviada')}</MessageAlert>
      </div>
      <SubmitButton>{getLoginText('', 'Ok')}</SubmitButton>
    </form>
  );
}
