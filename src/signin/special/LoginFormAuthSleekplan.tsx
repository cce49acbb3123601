/*
 * Shows a form for company, login and password with two ways out: into the feedback portal, or
 * into the company's own instance of this application. Both ways can run the same sign-in and
 * differ in the function that receives the key at its end. For the portal, the key is exchanged
 * for an address and the browser leaves this application. If the account needs another step first,
 * the sign-in opens that step instead of calling the function.
 */
import { useState } from 'react';
import { resetPrivacyPolicyJustAccepted } from '~/core/privacyPolicy/acceptance';
import { useAppDispatch } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { useTranslate } from '~/core/translation/translate';
import { useVisitorLabels } from '~/core/translation/useVisitorLabels';
import { findFeedbackPortalAddress } from '~/core/user/feedbackPortal';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { Help } from '~/shell/ui/dialogs/Help';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputText } from '~/shell/ui/inputs/InputText';
import { PasswordInput } from '../PasswordInput';
import { signInWith } from '../signInWith';
import type { StepProps } from '../steps';

/**
 * Id of the second submit button, by which the submit handler tells the two buttons apart.
 */
const GO_TO_INSTANCE = 'goToInstance';

/** Signs administrators of any company in to the feedback portal. */
export function LoginFormAuthSleekplan({ instance, person, goTo, enter }: StepProps) {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  // The typed company may differ from the page's company in `instance`. It starts from `person`,
  // like the login, so both entries return when people come back from a later step.
  const [customerId, setCustomerId] = useState(person.customerId);
  const [login, setLogin] = useState(person.login);
  // Not part of `person`, so it has to be typed again after another step.
  const [password, setPassword] = useState('');
  const [isSignedIn, setIsSignedIn] = useState(false);
  useVisitorLabels(instance.customerId);

  // Takes the place of `enter`, so the key opens no session here. Without an address the account
  // is refused, and the error's text is what the person reads.
  async function enterPortal(key: string) {
    const address = await dispatch(findFeedbackPortalAddress(key));
    if (!address) throw new Error(t('vyx.ui.signin.portal.refused'));
    resetPrivacyPolicyJustAccepted();
    // Keeps a success message on the screen while the browser loads the portal.
    setIsSignedIn(true);
    // Replaces the history entry, so the browser's Back does not return to this form.
    window.location.replace(address);
  }

  // Passes the typed company without a `redirectUri`, so `end` receives the key alone.
  const signIn = (end: typeof enterPortal) => {
    const proof = { grant_type: 'password', username: login, password } as const;
    return dispatch(signInWith(proof, { instance: { customerId }, goTo, enter: end }));
  };

  // Works with incomplete entries too. With all three it signs in to the application; with a
  // company but, say, no password it opens that company's page; without a company it leaves the
  // current instance, even if a login was typed.
  async function goToInstance() {
    if (customerId && login && password) return signIn(enter);
    if (customerId) return instance.choose(customerId);
    instance.leave();
  }

  const { isBusy, error, submit } = useSubmit((event) => {
    // The submitter is the button that sent the form. If there is none, the portal is assumed.
    const { submitter } = event.nativeEvent as SubmitEvent;
    return submitter?.id === GO_TO_INSTANCE ? goToInstance() : signIn(enterPortal);
  });

  // The main button needs all three entries, while the second one stays usable without them,
  // because `goToInstance` handles the gaps. Spaces are cut from the company while typing, but
  // from the login later, in `signInWith`.
  return (
    <form aria-labelledby="LoginForm__title" autoCapitalize="none" onSubmit={submit}>
      <MessageAlert type="info">{t('vyx.ui.signin.portal.about')}</MessageAlert>
      {error && <MessageAlert type="danger">{error}</MessageAlert>}
      {isSignedIn && <MessageAlert type="success">{t('vyx.ui.signin.portal.success')}</MessageAlert>}
      <InputText
        id="customerId"
        customClass="LoginFormAuthSleekPlan_InputCustomerId"
        label={getLoginText('', 'ID-da-Empresa')}
        autoComplete="organization"
        value={customerId}
        onChange={(event) => setCustomerId(event.target.value.trim())}
      />
      <InputText
        id="login"
        customClass="LoginFormAuthSleekplan_InputLogin"
        label={getLoginText('', 'Login')}
        autoComplete="username"
        value={login}
        onChange={(event) => setLogin(event.target.value)}
      />
      <PasswordInput
        id="password"
        customClass="LoginFormAuthSleekplan_InputPassword"
        label={getLoginText('', 'Senha')}
        autoComplete="current-password"
        value={password}
        onChange={setPassword}
      />
      <SubmitButton
        customClass="LoginFormAuthSleekplan_ButtonLogin"
        disabled={!customerId || !login || !password}
        isBusy={isBusy}
      >
        {t('vyx.ui.signin.portal.enter')}
      </SubmitButton>
      <div className="LoginForm__links">
        <button
          type="submit"
          id={GO_TO_INSTANCE}
          className="LoginFormAuthSleekplan_ButtonGoToInstance"
          disabled={isBusy}
        >
          {t('vyx.ui.signin.portal.instance')}
        </button>
      </div>
      <div className="LoginFormAuthSleekplan_InfoDetails">
        {t('vyx.ui.signin.portal.administrators')} <Help>{t('vyx.ui.signin.portal.help')}</Help>
      </div>
    </form>
  );
}
