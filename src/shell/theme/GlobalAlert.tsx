import { useAppSelector } from '~/core/store/store';
import { Alert } from '../ui/Alert';

/** The one alert that any part of the application can raise. */
export function GlobalAlert() {
  const alert = useAppSelector((state) => state.ui.alert);
  if (!alert?.message) return null;
  return (
    <Alert
      onConfirm={alert.onConfirm ?? undefined}
      onDismiss={alert.onDismiss ?? undefined}
      onEscape={alert.onEscape}
    >
      {alert.message}
    </Alert>
  );
}
