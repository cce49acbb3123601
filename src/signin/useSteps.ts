import { startTransition, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { formEntryOf, nextEntry } from './formEntry';
import { handOffSignInKey } from './handOffSignInKey';
import type { LoginStep, SignInPerson, StepWays } from './steps';

/** The current step of signing in, what is known of the person, and the ways on and back. */
export function useSteps(first: LoginStep, customerId: string) {
  const navigate = useNavigate();
  const location = useLocation();
  const [hasMoved, setHasMoved] = useState(false);
  const [person, setPerson] = useState<SignInPerson>({ customerId, login: '', userId: '' });
  // A reload loses what the steps have found out.
  const { step = first, view, depth = 0 } = hasMoved ? formEntryOf(location) : {};

  const isHere = () => (window.history.state?.key ?? 'default') === location.key;
  const know = (found?: Partial<SignInPerson>) => {
    // With the address, which changes at once: a step reads the person when it opens.
    setPerson((known) => ({ ...known, ...found }));
    // The first step stays while the next one is being fetched.
    startTransition(() => setHasMoved(true));
  };

  const ways: StepWays = {
    goTo(next, found, part) {
      if (!isHere()) return;
      know(found);
      navigate(location, { state: nextEntry(location, next, part) });
    },
    goBack: () => isHere() && navigate(-1),
    startAgain(found) {
      if (!isHere()) return;
      know(found);
      navigate(-depth);
    },
    enter: async (key, redirectUri) => {
      if (isHere()) await handOffSignInKey(key, redirectUri);
    },
  };
  return { step, view, person, hasMoved, ways };
}
