/*
 * Asks for a login and password and signs in with them, as one of the sign-in steps. The fields
 * live in local state until the form is sent; then the platforms on offer decide the kind of
 * grant, and `signInWith` gets `goTo` and `enter` to carry on from there. The instance's settings
 * decide which links appear below the button.
 */
import { useState } from 'react';
import { safeAddress } from '~/core/addresses/addresses';
import { isCustomDomain } from '~/core/session/instanceHost';
import { selectInstanceSettings } from '~/core/settings';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import type { LoginTextKey } from '~/data/loginTexts';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { Checkbox } from '~/shell/ui/inputs/Checkbox';
import { InputText } from '~/shell/ui/inputs/InputText';
import { PasswordInput } from './PasswordInput';
import { findPlatform, loadInstanceAuthTypes, passwordGrant } from './platforms';
import { signInWith } from './signInWith';
import type { StepProps } from './steps';

export function LoginFormAuth({ instance, person, goTo, enter }: StepProps) {
  // The empty default serves the drawing only: until the platforms are known, the directory's
  // checkbox is left out.
  const { customerId, platforms = [], isFixed, failure } = instance;
  const dispatch = useAppDispatch();
  const settings = useAppSelector(selectInstanceSettings);
  // Starts with the login that another step handed over and is not synchronized with it
  // afterwards. The password starts empty with each mount.
  const [login, setLogin] = useState(person.login);
  const [password, setPassword] = useState('');
  const [isPlatformAccount, setIsPlatformAccount] = useState(false);
  const text = (key: LoginTextKey) => getLoginText(customerId, key);

  const { isBusy, error, submit } = useSubmit(async () => {
    // Reads `instance.platforms` and not the `platforms` above, whose default of an empty array
    // would pass for an answer and skip the loading. If loading gives nothing either, the grant is
    // chosen from an empty list.
    const offered = instance.platforms ?? (await dispatch(loadInstanceAuthTypes(customerId))) ?? [];
    // The checkbox matters here: with a directory on offer, the same login and password can be
    // meant for the directory or for the platform's own account.
    const grant_type = passwordGrant(offered, isPlatformAccount);
    await dispatch(signInWith({ grant_type, username: login, password }, { instance, goTo, enter }));
  }, failure);

  const { enabled, value } = settings.enable_auto_register_on_login_page ?? {};
  // Falsy if the setting is missing or disabled, or if `safeAddress` gives nothing for its value;
  // then the button isn't drawn. The click handler can therefore use it as it is.
  const register = enabled && safeAddress(value);
  const offersOthers = settings.enable_button_change_customer_on_login_page?.enabled;
  // Leaving needs a reason and no obstacle. A company that was chosen may be left even without the
  // setting, but with `isFixed` or on a custom domain the link stays away in either case.
  const mayLeave = (offersOthers || instance.isChosen) && !isFixed && !isCustomDomain();

  // The buttons below the form's own are of type `button`, because a plain one would submit the
  // form. They are disabled while a request runs, so that nobody moves to another step or company
  // in the middle of it. The forgotten password link takes the typed login along, which saves
  // typing it again.
  return (
    <form
      id="fieldCredentials"
      className="flex-col"
      data-testid="LoginFormAuth__Container"
      aria-labelledby="LoginForm__title"
      autoCapitalize="none"
      onSubmit={submit}
    >
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
      <InputText
        id="login"
        testId="LoginFormAuth__Login"
        customClass="LoginFormAuth__InputLogin step_one"
        label={text('Login')}
        autoComplete="username"
        value={login}
        onChange={(event) => setLogin(event.target.value)}
      />
      <PasswordInput
        id="password"
        testId="LoginFormAuth__Password"
        customClass="LoginFormAuth__InputPassword step_two"
        label={text('Senha')}
        autoComplete="current-password"
        toggleVisibility={settings.enable_display_password_button_on_login_page?.enabled}
        value={password}
        onChange={setPassword}
      />
      {findPlatform(platforms, 'active_directory') && (
        <Checkbox
          id="chk_ad"
          label={text('Autenticar_conta_orvane')}
          checked={isPlatformAccount}
          onChange={() => setIsPlatformAccount(!isPlatformAccount)}
        />
      )}
      <SubmitButton
        testId="LoginFormAuth__Submit"
        customClass="LoginFormAuth__btnEntrar step_three"
        disabled={!login || !password}
        isBusy={isBusy}
      >
        {text('Entrar')}
      </SubmitButton>
      <div className="LoginForm__links">
        {settings.enable_forgot_my_password_button_on_login_page?.enabled && (
          <button
            type="button"
            id="btnRememberPass"
            className="LoginFormAuth__btnRememberPassword"
            disabled={isBusy}
            onClick={() => goTo('resetpassword', { login })}
          >
            {text('Esqueceu-sua-senha-Clique-aqui')}
          </button>
        )}
        {register && (
          <button
            type="button"
            id="btnAutoRegister"
            className="LoginFormAuth__btnAutoRegister"
            disabled={isBusy}
            onClick={() => window.location.assign(register)}
          >
            {text('Cadastre-se')}
          </button>
        )}
        {mayLeave && (
          <button
            type="button"
            id="btnClearCache"
            className="LoginFormAuth__btnClearCache"
            disabled={isBusy}
            onClick={instance.leave}
          >
            {text('Nao-faz-parte-desta-organizacao-Clique-aqui')}
          </button>
        )}
      </div>
    </form>
  );
}
