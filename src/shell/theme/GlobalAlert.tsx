import { useEffect } from 'react';
import { useLocation, useNavigationType } from 'react-router';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { dismissAlert } from '~/core/store/ui';
import { Alert } from '../ui/dialogs/Alert';

/** An alert belongs to its page. Going back is no answer to it, so none of its callbacks runs. */
function useDismissalOnBack() {
  const dispatch = useAppDispatch();
  const location = useLocation();
  const isBack = useNavigationType() === 'POP';
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each place in the history
  useEffect(() => {
    if (isBack) dispatch(dismissAlert());
  }, [dispatch, isBack, location]);
}

/** The one alert that any part of the application can raise. */
export function GlobalAlert() {
  useDismissalOnBack();
  const alert = useAppSelector((state) => state.ui.alert);
  if (!alert?.message) return null;
  return (
    <Alert
      back="leaves"
      // Another question has buttons of its own: a double click must not answer both.
      key={alert.message}
      onConfirm={alert.onConfirm ?? undefined}
      onDismiss={alert.onDismiss ?? undefined}
      onEscape={alert.onEscape}
      answers={alert.answers}
    >
      {alert.message}
    </Alert>
  );
}
