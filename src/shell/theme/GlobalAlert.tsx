import { useEffect } from 'react';
import { useLocation, useNavigationType } from 'react-router';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { dismissAlert } from '~/core/store/ui';
import { Alert } from '../ui/dialogs/Alert';

/** Closes the alert when people go back. Neither of its callbacks runs, because going back is no answer. */
function useDismissalOnBack() {
  const dispatch = useAppDispatch();
  const location = useLocation();
  const isBack = useNavigationType() === 'POP';
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each place in the history
  useEffect(() => {
    if (isBack) dispatch(dismissAlert());
  }, [dispatch, isBack, location]);
}

/** Shows the alert that any part of the application has put into the store. */
export function GlobalAlert() {
  useDismissalOnBack();
  const alert = useAppSelector((state) => state.ui.alert);
  if (!alert?.message) return null;
  return (
    <Alert
      back="leaves"
      // A new question gets new buttons, so that a double click doesn't answer both questions.
      key={alert.message}
      onConfirm={alert.onConfirm ?? undefined}
      onDismiss={alert.onDismiss ?? undefined}
      onEscape={alert.onEscape}
      answers={alert.answers}
      typed={alert.typed}
    >
      {alert.message}
    </Alert>
  );
}
