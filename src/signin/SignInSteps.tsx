import { Suspense, startTransition, useState } from 'react';
import { getLoginText } from '~/core/translation/loginText';
import { Spinner } from '~/shell/ui/Spinner';
import { type LoginStep, type SignInPerson, STEPS } from './steps';
import type { SignInInstance } from './useSignInInstance';

/** Every step starts at its first empty field, with the title in sight; it is read out from there, as messages are. */
function focusFirstField(step: HTMLDivElement | null) {
  const fields = Array.from(step?.querySelectorAll('input:not([hidden])') ?? []) as HTMLInputElement[];
  const start = fields.find(({ value }) => !value) ?? fields[0] ?? step?.querySelector('button');
  start?.focus({ preventScroll: true });
  document.documentElement.scrollTop = 0;
}

/** Shows one step of the sign-in at a time, first the one that the company's state asks for. */
export function SignInSteps({ instance }: { instance: SignInInstance }) {
  const { customerId, isFixed, failure } = instance;
  const isChoosing = !customerId || (failure && !isFixed);
  const [step, setStep] = useState<LoginStep>(isChoosing ? 'customer' : 'auth');
  const [person, setPerson] = useState<SignInPerson>({ login: '', userId: '' });
  const { title, Step } = STEPS[step];

  // The step before stays while the next one is being fetched.
  const goTo = (next: LoginStep, found?: Partial<SignInPerson>) =>
    startTransition(() => {
      setPerson({ ...person, ...found });
      setStep(next);
    });

  return (
    <Suspense fallback={<Spinner />}>
      <div key={step} className="LoginForm__form" ref={focusFirstField}>
        <h1 id="LoginForm__title" className="LoginForm__title">
          {getLoginText(customerId, title)}
        </h1>
        <Step instance={instance} person={person} goTo={goTo} />
      </div>
    </Suspense>
  );
}
