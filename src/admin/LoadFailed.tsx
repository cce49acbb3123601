import { useTranslate } from '~/core/translation/translate';
import { FriendlyWarningMessage } from '~/shell/ui/FriendlyWarningMessage';

/** Stands in the place of what could not be loaded; asking again may help. */
export function LoadFailed({ onRetry }: { onRetry: () => void }) {
  const t = useTranslate();
  return (
    <div role="alert">
      <FriendlyWarningMessage
        title={t('vyx.ui.loadfailed')}
        actionButton={{ label: t('vyx.all.tryagain'), onClick: onRetry }}
      />
    </div>
  );
}
