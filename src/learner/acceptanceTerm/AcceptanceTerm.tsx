/*
 * Loads the company's terms once the person's record shows that they haven't accepted them, and
 * opens the dialog when the terms arrive.
 */
import { Suspense, useEffect } from 'react';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { loadAcceptanceTerms, selectAcceptanceTerm, selectMustAccept } from './termAcceptance';

const AcceptanceTermModal = lazyScreen(() => import('./AcceptanceTermModal'), 'AcceptanceTermModal');

/** Asks the learner to accept the company's terms, in a dialog over the page. */
export function AcceptanceTerm() {
  const dispatch = useAppDispatch();
  const mustAccept = useAppSelector(selectMustAccept);
  const term = useAppSelector(selectAcceptanceTerm);
  const customerId = useAppSelector((state) => selectIdentity(state).customerId);
  useEffect(() => {
    if (mustAccept) dispatch(loadAcceptanceTerms(customerId));
  }, [dispatch, mustAccept, customerId]);

  // Terms that aren't in force, or an empty response with `result: null`, open no dialog.
  // Accepting changes `mustAccept` and so closes it.
  if (!mustAccept || !term?.status) return null;
  return (
    <Suspense>
      <AcceptanceTermModal text={term.acceptanceTermText} />
    </Suspense>
  );
}
