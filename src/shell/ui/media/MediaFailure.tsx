import { useTranslate } from '~/core/translation/translate';
import { Button } from '../buttons/Button';
import { Icon } from '../display/Icon';
import './MediaFailure.css';

interface MediaFailureProps {
  /** key of what is the matter; a film or a sound can't be played without it */
  text?: string;
  onRetry?: () => void;
}

/** In place of what can't be shown, with a way to try again where that may help. */
export function MediaFailure({ text = 'vyx.ui.cannotplay', onRetry }: MediaFailureProps) {
  const t = useTranslate();
  return (
    <div className="MediaFailure" role="alert">
      <Icon name="exclamation-circle" size="lg" />
      <p>{t(text)}</p>
      {onRetry && (
        <Button type="2" size="2" clickHandler={onRetry}>
          {t('vyx.all.tryagain')}
        </Button>
      )}
    </div>
  );
}
