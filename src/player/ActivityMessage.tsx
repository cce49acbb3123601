import { isOnline } from '~/core/platform';
import { useTranslate } from '~/core/translation/translate';
import { useWhenOnline } from '~/core/useWhenOnline';
import { Button } from '~/shell/ui/Button';
import { Icon } from '~/shell/ui/Icon';

interface ActivityMessageProps {
  /** the module could not be loaded, or has no activities */
  kind: 'error' | 'empty';
  onRetry?: () => void;
}

const MESSAGES = {
  error: { block: 'Activity__erro', icon: 'times-circle', text: 'vyx.admin.Activity.ApiErrorMessage' },
  empty: { block: 'Activity__empty', icon: 'exclamation-circle', text: 'vyx.admin.Activity.EmptyMessage' },
};

/** Stands where the activities would be. */
export function ActivityMessage({ kind, onRetry }: ActivityMessageProps) {
  const t = useTranslate();
  const { block, icon, text } = MESSAGES[kind];
  const isOffline = kind === 'error' && !isOnline();
  useWhenOnline(() => onRetry?.());
  return (
    <div className={block} role={kind === 'error' ? 'alert' : 'status'}>
      <Icon name={icon} size="3x" />
      <p id={kind === 'empty' ? 'step1_Content' : undefined}>
        {t(isOffline ? 'vyx.ui.networkneeded' : text)}
      </p>
      {onRetry && (
        <Button type="2" clickHandler={onRetry}>
          {t('vyx.all.tryagain')}
        </Button>
      )}
    </div>
  );
}
