/*
 * Chooses between two forms by whether an e-mail address is known: EmailForm saves one, then
 * EmailedCodeForm checks the code.
 */
import { useState } from 'react';
import { useTranslate } from '~/core/translation/translate';
import { useVisitorLabels } from '~/core/translation/useVisitorLabels';
import { StepTitle } from '../StepTitle';
import type { StepProps } from '../steps';
import { BackLink } from './BackLink';
import { EmailedCodeForm } from './EmailedCodeForm';
import { EmailForm } from './EmailForm';
import type { Waiting } from './requests';

/** Second factor by e-mail. People without an e-mail address enter one first. */
export function LoginFormMultiFactorAuthentication({ person, goBack, enter }: StepProps) {
  // The cast relies on this step being opened with a person who has a `challenge`; both forms read
  // it.
  const waiting = person as Waiting;
  // The challenge gives just the first value. `setEmail` later switches the form without changing
  // the challenge.
  const [email, setEmail] = useState(waiting.challenge.email);
  useVisitorLabels(person.customerId);
  const t = useTranslate();

  return (
    <>
      <StepTitle>{t('vyx.admin.LoginFormTOTP.IntroductionTitle')}</StepTitle>
      {email ? (
        <EmailedCodeForm waiting={waiting} enter={enter} />
      ) : (
        <EmailForm waiting={waiting} onSaved={setEmail} />
      )}
      <BackLink onClick={goBack} />
    </>
  );
}
