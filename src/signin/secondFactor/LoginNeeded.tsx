/*
 * Collects the missing login and then starts the second factor again with it. The login matters
 * later on: `createTotpQrCode` puts it into its address, and EmailForm uses it to look up a saved
 * e-mail address. The challenge received earlier is reused, so the person keeps the same sign-in
 * key and doesn't go through the provider again.
 */
import { useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { getLoginText } from '~/core/translation/loginText';
import { useTranslate } from '~/core/translation/translate';
import { useVisitorLabels } from '~/core/translation/useVisitorLabels';
import { useSubmit } from '~/shell/ui/behaviour/useSubmit';
import { SubmitButton } from '~/shell/ui/buttons/SubmitButton';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { InputText } from '~/shell/ui/inputs/InputText';
import { StepTitle } from '../StepTitle';
import { requireSecondFactor } from '../signInWith';
import type { SignInPerson, StepProps } from '../steps';
import { BackLink } from './BackLink';
import type { Waiting } from './requests';

/**
 * Asks people who signed in through a provider for their login, because they have not typed it yet and the
 * second factor needs it.
 */
export function LoginNeeded({ instance, person, goTo, enter, goBack }: StepProps) {
  // The cast relies on this step being opened with a person who has a `challenge`.
  const { customerId, userId, atCompany, challenge } = person as SignInPerson & Waiting;
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const [login, setLogin] = useState('');
  useVisitorLabels(customerId);

  const { isBusy, error, submit } = useSubmit(() => {
    // Rebuilds the response that `requireSecondFactor` expects from the stored challenge;
    // `user_id` comes after the spread so that it wins over a field of the same name.
    const response = { ...challenge, user_id: userId };
    // Returning the promise lets `useSubmit` wait for the outcome. `goTo` and `enter` are handed
    // over, so this component doesn't choose the next step itself.
    return dispatch(requireSecondFactor(response, login.trim(), { instance, atCompany, goTo, enter }));
  });

  return (
    <>
      <StepTitle>{t('vyx.admin.LoginFormTOTP.IntroductionTitle')}</StepTitle>
      <form aria-labelledby="LoginForm__title" onSubmit={submit}>
        {error && <MessageAlert type="danger">{error}</MessageAlert>}
        <InputText
          id="login"
          label={getLoginText('', 'Login')}
          autoComplete="username"
          value={login}
          onChange={(event) => setLogin(event.target.value)}
        />
        <SubmitButton disabled={!login.trim()} isBusy={isBusy}>
          {t('vyx.admin.LoginFormMultiFactorAuthentication.Continue')}
        </SubmitButton>
      </form>
      <BackLink onClick={goBack} />
    </>
  );
}
