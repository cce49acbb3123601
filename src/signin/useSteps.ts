import { startTransition, useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useAppDispatch } from '~/core/store/store';
import { formEntryOf, nextEntry } from './formEntry';
import { handOffSignInKey } from './handOffSignInKey';
import type { LoginStep, SignInPerson, StepWays } from './steps';

export function useSteps(first: LoginStep, customerId: string) {
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const location = useLocation();
  const [hasMoved, setHasMoved] = useState(false);
  const [person, setPerson] = useState<SignInPerson>({ customerId, login: '', userId: '' });
  // After a reload the person's data is gone, so the first step is shown again.
  const { step = first, view, depth = 0 } = hasMoved ? formEntryOf(location) : {};

  const isHere = () => (window.history.state?.key ?? 'default') === location.key;
  const know = (found?: Partial<SignInPerson>) => {
    // The person's data are set before the transition, because the next step reads them when it opens.
    setPerson((known) => ({ ...known, ...found }));
    // Keeps the current step on the page until the next one has loaded.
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
      if (isHere()) await dispatch(handOffSignInKey(key, customerId, redirectUri));
    },
  };
  return { step, view, person, hasMoved, ways };
}
