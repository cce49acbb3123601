/*
 * Shows the form in which people replace their password, in one variant for a first access and one
 * for an expired password. A submit sends the current, new and confirmed password to the service,
 * then reports success and starts the sign-in again with the login. If a response was lost, the
 * form remembers the new password across submits, so that a later refusal of the same password can
 * be checked by signing in with it. Each variant adds its warning text and style prefix to the
 * same component.
 */
import { useRef, useState } from 'react';
import { isPassing } from '~/core/http/apiError';
import { addNotificationSuccess } from '~/core/notifications/notices';
import { changePassword } from '~/core/session/accountServices';
import { postAuth } from '~/core/session/postAuth';
import { selectInstanceSettingEnabled } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import type { LoginTextKey } from '~/data/loginTexts';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { Icon } from '~/shell/ui/display/Icon';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputText } from '~/shell/ui/inputs/InputText';
import { PasswordInput } from './PasswordInput';
import type { StepProps } from './steps';
import './LoginFormChangePassword.css';

/**
 * Text keys of the rules, listed in this order. They also serve as React keys, so each must be
 * unique.
 */
const RULES = ['Passo-1', 'Passo-2', 'Passo-3', 'Passo-4', 'Passo-5'] as const;

/**
 * Drives the three password inputs in display order. Each `id` must also be a key of the `typed`
 * state, because the inputs read and write `typed[id]`. `as const` keeps the ids and
 * `autoComplete` values as literal types, which that lookup and `PasswordInput` require.
 */
const FIELDS = [
  { id: 'curPassword', label: 'Senha-atual', autoComplete: 'current-password' },
  { id: 'newPassword', label: 'Nova-senha', autoComplete: 'new-password' },
  { id: 'confirmNewPassword', label: 'Confirme-nova-senha', autoComplete: 'new-password' },
] as const;

interface Reason {
  /** reason for the change, shown above the form */
  warning: LoginTextKey;
  /** prefix of the style classes of the password rules */
  block: string;
}

/** Only shows the password rules; the service checks them. */
function PasswordChange({ person, startAgain, goBack, warning, block }: StepProps & Reason) {
  const dispatch = useAppDispatch();
  const mustBeStrong = useAppSelector((state) =>
    selectInstanceSettingEnabled(state, 'enable_strong_password'),
  );
  // Editable only if `person.login` is empty. Otherwise the form renders a hidden, read-only input
  // and this keeps its initial value.
  const [login, setLogin] = useState(person.login);
  // The submit button stays disabled while one of these is still an empty string.
  const [typed, setTyped] = useState({ curPassword: '', newPassword: '', confirmNewPassword: '' });

  /** new password that the service may have saved, although its response was lost */
  const unanswered = useRef('');

  /**
   * Tests a password by signing in. Too many failures lock the account, so use this only after a lost
   * response.
   */
  const isNewPassword = (username: string, password: string) =>
    dispatch(postAuth(person.customerId, { grant_type: 'password', username, password })).then(
      ({ success }) => success,
      () => false,
    );

  const { isBusy, error, submit } = useSubmit(async () => {
    const { curPassword, newPassword, confirmNewPassword } = typed;
    // The change and the test sign-in both use this trimmed login, so they concern the same
    // account: " ana " is sent as "ana" in both.
    const holder = { ...person, login: login.trim() };
    const change = { current: curPassword, next: newPassword, confirmation: confirmNewPassword };
    try {
      await dispatch(changePassword(holder, change));
    } catch (failure) {
      const isOpen = isPassing((failure as Error).cause);
      // Example: a submit with "B" fails with a passing cause, so "B" is remembered and the error
      // is shown. The next submit with "B" is refused for another cause, so "B" may already be
      // saved and is tested. Had the person typed "C" instead, the refusal would be reported
      // without a test.
      const mayBeChanged = !isOpen && unanswered.current === newPassword;
      if (isOpen) unanswered.current = newPassword;
      // The order of the operands matters: the sign-in is attempted only if `mayBeChanged` is
      // true, which limits failed attempts on the account. If the sign-in succeeds, the failure is
      // dropped and the code continues as after a normal change.
      if (!mayBeChanged || !(await isNewPassword(holder.login, newPassword))) throw failure;
    }
    // Reached after an accepted change and after a refusal that the test sign-in disproved. A
    // rethrown failure skips these notices and leaves the form open.
    dispatch(addNotificationSuccess(getLoginText('', 'Senha-alterada')));
    dispatch(addNotificationSuccess(getLoginText('', 'Entre-com-nova-senha')));
    startAgain({ login });
  });

  return (
    <form aria-labelledby="LoginForm__title" aria-describedby="passwordChangeReason" onSubmit={submit}>
      <div id="passwordChangeReason">
        <MessageAlert type="warning">{getLoginText('', warning)}</MessageAlert>
      </div>
      {mustBeStrong && (
        <div className={`${block}Tips strongPasswordTips`}>
          <Icon name="question-circle" /> {getLoginText('', 'Senha-forte')}
          <ul className={`${block}TipsModal strongPasswordTips show`}>
            {RULES.map((rule) => (
              <li key={rule}>{getLoginText('', rule)}</li>
            ))}
          </ul>
        </div>
      )}
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
      {person.login ? (
        // Password managers need the login to know which account the password belongs to.
        <input type="text" autoComplete="username" value={login} readOnly hidden />
      ) : (
        // People who signed in through a provider have not typed their login yet, but the service needs it.
        <InputText
          id="login"
          label={getLoginText('', 'Login')}
          autoComplete="username"
          value={login}
          onChange={(event) => setLogin(event.target.value)}
        />
      )}
      {FIELDS.map(({ id, label, autoComplete }) => (
        <PasswordInput
          key={id}
          id={id}
          label={getLoginText('', label)}
          autoComplete={autoComplete}
          toggleVisibility
          value={typed[id]}
          onChange={(value) => setTyped({ ...typed, [id]: value })}
        />
      ))}
      <SubmitButton disabled={!login || Object.values(typed).includes('')} isBusy={isBusy}>
        {getLoginText('', 'Confirmar-troca')}
      </SubmitButton>
      <div className="LoginForm__links">
        <button type="button" disabled={isBusy} onClick={goBack}>
          {getLoginText('', 'Cancelar')}
        </button>
      </div>
    </form>
  );
}

export const LoginFormChangePassword = (props: StepProps) => (
  <PasswordChange {...props} warning="Primeiro-acesso" block="changePassword" />
);

export const LoginFormPasswordExpired = (props: StepProps) => (
  <PasswordChange {...props} warning="Senha-expirada" block="passwordExpired" />
);
