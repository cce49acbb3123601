/*
 * Shows one form for two kinds of accounts and sends the password to the service that knows it. A
 * checkbox decides: administrators go through the platform's own sign-in, everybody else through
 * the company's service. Both paths end in the same check for a second factor. What they leave in
 * `person` differs, and the form relies on that to restore its state when people come back.
 */
import { useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { useTranslate } from '~/core/translation/translate';
import { useVisitorLabels } from '~/core/translation/useVisitorLabels';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputText } from '~/shell/ui/inputs/InputText';
import { PasswordInput } from '../PasswordInput';
import { signInWith } from '../signInWith';
import type { StepProps } from '../steps';
import { signInAtCompany } from './signInAtCompany';
import './LoginFormAuthTolvar.css';

/**
 * Tolvar's employees use the password of their company's network, administrators their password for the
 * platform.
 */
export function LoginFormAuthTolvar({ instance, person, goTo, enter }: StepProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // The login typed for the company's network comes first, because `person.login` may hold the
  // account's login on the platform instead. Someone who typed an e-mail address could otherwise
  // come back to a number such as 70012, which they never entered.
  const [login, setLogin] = useState(person.atCompany?.login ?? person.login);
  // Starts empty on every visit, since `person` carries no password.
  const [password, setPassword] = useState('');
  // Restores the choice between employee and administrator when people come back from another step.
  const [isAdministrator, setIsAdministrator] = useState(person.login !== '' && !person.atCompany);
  useVisitorLabels(instance.customerId);

  // The ticked box must be evaluated before anything is sent, because each service knows a
  // different password.
  const { isBusy, error, submit } = useSubmit(async () => {
    if (isAdministrator) {
      const proof = { grant_type: 'password', username: login, password } as const;
      // Hands over no `atCompany`. Its absence, together with a login, is what ticks the box again
      // after a step back: "otto" without `atCompany` gives true, while a first visit with an
      // empty login gives false.
      return dispatch(signInWith(proof, { instance, goTo, enter }));
    }
    // This call trims the login and adds it as `atCompany` itself, which leaves the box unticked
    // on return. It throws a message for the person if the service returns no key.
    await dispatch(signInAtCompany({ login, password }, { instance, goTo, enter }));
  });

  // The heading with the id `LoginForm__title` is not rendered here, so the surrounding page must
  // supply it to name the form. `autoCapitalize` keeps phone keyboards from changing the first
  // letter of a login. The button stays disabled until both fields are filled.
  return (
    <form
      id="field-credentials-tolvar"
      className="flex-col"
      aria-labelledby="LoginForm__title"
      autoCapitalize="none"
      onSubmit={submit}
    >
      {error && (
        <MessageAlert type="danger" className="alert alert-warning box-alert-warning-tolvar">
          {error}
        </MessageAlert>
      )}
      <div className="form-container-tolvar">
        <p className="text-custom-tolvar">
          {t('vyx.ui.signin.tolvar.hint')} <b>Tolvar</b>
          {t('vyx.ui.signin.tolvar.hintend')} <br />
          <b>{t('vyx.ui.signin.tolvar.example')}</b>
        </p>
        <InputText
          id="login"
          customClass="LoginFormAuthTolvar__InputLogin"
          label={getLoginText('', 'E-mail')}
          autoComplete="username"
          value={login}
          onChange={(event) => setLogin(event.target.value)}
        />
        <PasswordInput
          id="password"
          customClass="LoginFormAuthTolvar__InputPassword"
          label={getLoginText('', 'Senha')}
          autoComplete="current-password"
          toggleVisibility
          value={password}
          onChange={setPassword}
        />
        <SubmitButton
          customClass="LoginFormAuthTolvar__btnEntrar"
          disabled={!login || !password}
          isBusy={isBusy}
        >
          {getLoginText('', 'Entrar')}
        </SubmitButton>
        <Checkbox
          id="admin_orvane"
          customClass="LoginFormAuthTolvar__CheckboxAccessAdmin"
          label={t('vyx.ui.signin.tolvar.administrator')}
          checked={isAdministrator}
          onChange={() => setIsAdministrator(!isAdministrator)}
        />
      </div>
    </form>
  );
}
