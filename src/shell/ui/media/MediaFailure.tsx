import { useTranslate } from '~/core/translation/translate';
import { Button } from '../Button';
import { Icon } from '../Icon';
import './MediaFailure.css';

/** In place of a film or a sound that can't be played, with a way to try again where that may help. */
export function MediaFailure({ onRetry }: { onRetry?: () => void }) {
  const t = useTranslate();
  return (
    <div className="MediaFailure" role="alert">
      <Icon name="exclamation-circle" size="lg" />
      <p>{t('vyx.ui.cannotplay')}</p>
      {onRetry && (
        <Button type="2" size="2" clickHandler={onRetry}>
          {t('vyx.all.tryagain')}
        </Button>
      )}
    </div>
  );
}
