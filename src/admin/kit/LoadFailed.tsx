import { isRefused } from '~/core/http/apiError';
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';

interface LoadFailedProps {
  /** why there is nothing to show */
  error: unknown;
  onRetry: () => void;
}

/** Stands in the place of what could not be loaded. Asking again may help, unless it was refused. */
export function LoadFailed({ error, onRetry }: LoadFailedProps) {
  const t = useTranslate();
  return (
    <div role="alert">
      {isRefused(error) ? (
        <FriendlyWarningMessage title={t('vyx.ui.notallowed')} />
      ) : (
        <FriendlyWarningMessage
          title={t('vyx.ui.loadfailed')}
          actionButton={{ label: t('vyx.all.tryagain'), onClick: onRetry }}
        />
      )}
    </div>
  );
}
