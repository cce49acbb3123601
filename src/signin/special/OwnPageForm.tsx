/*
 * Renders the sign-in page of a company from its entry in `companyRules` and passes the entries to
 * `signInAtCompany`. If the entry describes employees, the form adds a checkbox, cuts e-mail
 * domains off logins and hints at employee logins that look wrong. A link leads away to the other
 * sign-in. The entries come back through `person.atCompany` after a second factor, except for the
 * password.
 */
import { useState } from 'react';
import { addressParam } from '~/core/addresses/navigation';
import { trustedRedirect } from '~/core/session/trustedRedirect';
import { useAppDispatch } from '~/core/store/store';
import { getLoginText, inLoginLanguage } from '~/core/translation/loginText';
import { companyRules } from '~/data/companyRules';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputText } from '~/shell/ui/inputs/InputText';
import { returnAddresses } from '../ownSignIn';
import { PasswordInput } from '../PasswordInput';
import type { StepProps } from '../steps';
import { signInAtCompany } from './signInAtCompany';

/** Form of a company's own sign-in page. The company's systems check the password. */
export function OwnPageForm({ instance, person, goTo, enter }: StepProps) {
  const { customerId } = instance;
  // Requires a company with a `signInPage`; for others, rendering throws here. `employee` is
  // undefined where the company makes no such distinction, and every special treatment below
  // depends on it.
  const { employee, ...page } = companyRules[customerId]!.signInPage!;
  const dispatch = useAppDispatch();
  // Restores the entries when people come back from the second factor.
  const [login, setLogin] = useState(person.atCompany?.login ?? '');
  const [password, setPassword] = useState('');
  const [isEmployee, setIsEmployee] = useState(person.atCompany?.is_employee ?? false);
  /** login at the moment when people left the field */
  const [leftLogin, setLeftLogin] = useState<string>();

  /** Removes the domain, because many people type their e-mail address instead of their login. */
  const withoutDomain = (typed: string) => (employee ? (typed.split('@')[0] ?? '') : typed);

  const { isBusy, error, submit } = useSubmit(async () => {
    const homologacao = addressParam('homologacao');
    // `is_employee` and `homologacao` are added just for companies with employees; spreading
    // undefined adds nothing.
    const typed = {
      login: withoutDomain(login),
      password,
      ...(employee && { is_employee: isEmployee, homologacao }),
    };
    await dispatch(signInAtCompany(typed, { instance, goTo, enter }));
  });

  // Stores the same shortened value twice. The two are equal right after the field is left and
  // differ as soon as people change the text, so the hint disappears while they correct it.
  function leaveLogin() {
    setLogin(withoutDomain(login));
    setLeftLogin(withoutDomain(login));
  }

  function goOrvaneSignIn() {
    // Fallback for an address without `back_uri`, or with one that `trustedRedirect` does not
    // return.
    const own = returnAddresses(customerId).back_uri;
    // Adds a history entry, so Back leads to this form again.
    window.location.assign(trustedRedirect(addressParam('back_uri')) ?? own);
  }

  // Marks an employee's login without a dot as wrong. A message would move the button that people are about
  // to press.
  const isOddLogin = employee && isEmployee && Boolean(login) && login === leftLogin && !login.includes('.');
  // The hint does not block anything: the button asks just for a login and a password. For
  // example, with the box ticked, leaving the field with "nadia" marks it, typing on to "nadia.k"
  // removes the mark, and leaving it again keeps it unmarked because of the dot. Messages lose the
  // prefix "Error: " before they are shown.
  return (
    <form className="signin" aria-labelledby="LoginForm__title" autoCapitalize="none" onSubmit={submit}>
      {error && (
        <MessageAlert type="danger" className="alert-warning">
          {error.replaceAll('Error: ', '')}
        </MessageAlert>
      )}
      <InputText
        id="inputLogin"
        customClass={isOddLogin ? 'invalid-input-login' : undefined}
        label={inLoginLanguage(employee && isEmployee ? employee.login : page.login)}
        autoComplete="username"
        value={login}
        isValidate={isOddLogin ? false : undefined}
        onChange={(event) => setLogin(event.target.value)}
        onBlur={leaveLogin}
      />
      <PasswordInput
        id="inputPassword"
        label={getLoginText('', 'Senha')}
        autoComplete="current-password"
        toggleVisibility
        value={password}
        onChange={setPassword}
      />
      {employee && (
        <Checkbox
          id="checkboxEmployee"
          label={inLoginLanguage(employee.checkbox)}
          checked={isEmployee}
          onChange={() => setIsEmployee(!isEmployee)}
        />
      )}
      <SubmitButton id="buttonSignIn" disabled={!login || !password} isBusy={isBusy}>
        {getLoginText('', 'Entrar')}
      </SubmitButton>
      <div className="LoginForm__links">
        <button type="button" id="buttonGoOrvaneSignIn" onClick={goOrvaneSignIn}>
          {getLoginText('', 'Autenticar_conta_orvane')}
        </button>
      </div>
    </form>
  );
}
