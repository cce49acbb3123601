import { useTranslate } from '~/core/translation/translate';
import { Button } from '~/shell/ui/Button';
import { Icon } from '~/shell/ui/Icon';

interface ActivityMessageProps {
  /** the module could not be loaded, or has no activities */
  kind: 'error' | 'empty';
  onRetry?: () => void;
}

/** Stands where the activities would be. */
export function ActivityMessage({ kind, onRetry }: ActivityMessageProps) {
  const t = useTranslate();
  const isError = kind === 'error';
  return (
    <div className={isError ? 'Activity__erro' : 'Activity__empty'} role={isError ? 'alert' : 'status'}>
      <Icon name={isError ? 'times-circle' : 'exclamation-circle'} size="3x" />
      <p>{t(isError ? 'vyx.admin.Activity.ApiErrorMessage' : 'vyx.admin.Activity.EmptyMessage')}</p>
      {onRetry && (
        <Button type="2" clickHandler={onRetry}>
          {t('vyx.all.tryagain')}
        </Button>
      )}
    </div>
  );
}
