import { Suspense, useEffect } from 'react';
import { addressParam } from '~/core/addresses/navigation';
import { appConfig } from '~/core/config';
import { isNativeApp } from '~/core/device/nativeShell';
import { getLoginText } from '~/core/translation/loginText';
import { companyRules } from '~/data/companyRules';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { Spinner } from '~/shell/ui/display/Spinner';
import { focusFirstField } from './focusFirstField';
import { immediateSignIn } from './ownSignIn';
import { findPlatform } from './platforms';
import { StepTitle } from './StepTitle';
import { type LoginStep, STEPS } from './steps';
import type { SignInInstance } from './useSignInInstance';
import { useSteps } from './useSteps';

const ProviderButtons = lazyScreen(() => import('./providers/ProviderButtons'), 'ProviderButtons', {
  isOptional: true,
});

function firstStep({ customerId, platforms = [], isFixed, failure }: SignInInstance): LoginStep {
  if (addressParam('sso') && appConfig().feedbackPortalAddress) return 'sleekplan';
  if (!customerId || (failure && !isFixed)) return 'customer';
  const ownStep = findPlatform(platforms, 'custom_login_url') && companyRules[customerId]?.signInStep;
  return ownStep ?? 'auth';
}

interface SignInStepsProps {
  instance: SignInInstance;
  /** starts with the form of the company's own sign-in page */
  hasOwnForm?: boolean;
}

/** Shows the current step of the sign-in. The company's settings decide about the first one. */
export function SignInSteps({ instance, hasOwnForm }: SignInStepsProps) {
  const { customerId } = instance;
  const { step, view, person, hasMoved, ways } = useSteps(
    hasOwnForm ? 'ownPage' : firstStep(instance),
    customerId,
  );
  const { title, Step } = STEPS[step];

  // Whether the company offers buttons for other providers; assumed if the list of providers failed to load.
  // `active_directory` has no button, because it checks the password typed into the form.
  const hasProviders =
    instance.platforms?.some(({ platform_id }) => platform_id !== 'active_directory') ?? true;
  const ownSignIn = step === 'auth' && !hasMoved ? immediateSignIn(instance) : undefined;
  // The browser leaves the form for the company's own sign-in page. The mobile app opens that page over the
  // form instead.
  const isLeaving = ownSignIn !== undefined && !isNativeApp();
  useEffect(() => {
    if (isLeaving) window.location.replace(ownSignIn);
  }, [isLeaving, ownSignIn]);
  if (isLeaving) return <Spinner />;

  return (
    <Suspense fallback={<Spinner />}>
      <div
        key={step}
        className={step === 'totp' ? 'LoginForm__totpForm' : 'LoginForm__form'}
        ref={focusFirstField}
      >
        {title && <StepTitle>{getLoginText(customerId, title)}</StepTitle>}
        <Step instance={instance} person={person} view={view} {...ways} />
        {step === 'auth' && hasProviders && (
          <ProviderButtons instance={instance} startsOwnSignIn={ownSignIn !== undefined} {...ways} />
        )}
      </div>
    </Suspense>
  );
}
