import { useWhenOnline } from '~/core/device/useWhenOnline';
import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import { Icon } from '../display/Icon';
import './MediaFailure.css';

interface MediaFailureProps {
  /** key of the text that tells the reason; by default "can't be played" */
  text?: string;
  onRetry?: () => void;
}

/**
 * Message in place of a file that can't be shown or played. With `onRetry`, it has a button to try again, and
 * tries by itself when the network returns.
 */
export function MediaFailure({ text = 'vyx.ui.cannotplay', onRetry }: MediaFailureProps) {
  const t = useTranslate();
  useWhenOnline(() => onRetry?.());
  return (
    <div className="MediaFailure" role="alert">
      <Icon name="exclamation-circle" size="lg" />
      <p>{t(text)}</p>
      {onRetry && (
        <Button look="outlined" size="small" clickHandler={onRetry}>
          {t('vyx.all.tryagain')}
        </Button>
      )}
    </div>
  );
}
