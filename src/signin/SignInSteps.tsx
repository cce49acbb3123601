import { Suspense, startTransition, useState } from 'react';
import { getLoginText } from '~/core/translation/loginText';
import { Spinner } from '~/shell/ui/Spinner';
import { focusFirstField } from './focusFirstField';
import { StepTitle } from './StepTitle';
import { type LoginStep, type SignInPerson, STEPS } from './steps';
import type { SignInInstance } from './useSignInInstance';

/** Shows one step of the sign-in at a time, first the one that the company's state asks for. */
export function SignInSteps({ instance }: { instance: SignInInstance }) {
  const { customerId, isFixed, failure } = instance;
  const isChoosing = !customerId || (failure && !isFixed);
  const [step, setStep] = useState<LoginStep>(isChoosing ? 'customer' : 'auth');
  const [person, setPerson] = useState<SignInPerson>({ customerId, login: '', userId: '' });
  const { title, Step } = STEPS[step];

  // The step before stays while the next one is being fetched.
  const goTo = (next: LoginStep, found?: Partial<SignInPerson>) =>
    startTransition(() => {
      setPerson({ ...person, ...found });
      setStep(next);
    });

  return (
    <Suspense fallback={<Spinner />}>
      <div
        key={step}
        className={step === 'totp' ? 'LoginForm__totpForm' : 'LoginForm__form'}
        ref={focusFirstField}
      >
        {title && <StepTitle>{getLoginText(customerId, title)}</StepTitle>}
        <Step instance={instance} person={person} goTo={goTo} />
      </div>
    </Suspense>
  );
}
