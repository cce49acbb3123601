/*
 * Turns a failed request into a warning inside an element with the alert role, so that screen
 * readers announce it; `isRefused` picks which of the two warnings appears.
 */
import { isRefused } from '~/core/http/apiError';
import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/display/FriendlyWarningMessage';

interface LoadFailedProps {
  /**
   * Only `isRefused` looks at it; its own text is not shown.
   */
  error: unknown;
  onRetry: () => void;
}

/** Replaces content that could not be loaded. Offers another attempt unless access was refused. */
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
