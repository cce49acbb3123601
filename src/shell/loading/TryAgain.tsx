import { isRefused } from '~/core/http/apiError';
import { useTranslate } from '~/core/translation/translate';
import { Button, type ButtonProps } from '../ui/buttons/Button';

interface TryAgainProps extends Pick<ButtonProps, 'look' | 'size'> {
  /** message about what could not be loaded */
  text: string;
  /** decides whether another try can help */
  error: unknown;
  onRetry: () => void;
}

/**
 * Message with a button to try again. After a refusal there is no button, because the next try would fail,
 * too.
 */
export function TryAgain({ text, error, onRetry, look = 'outlined', size = 'small' }: TryAgainProps) {
  const t = useTranslate();
  if (isRefused(error)) return <p>{t('vyx.ui.notallowed')}</p>;
  return (
    <>
      <p>{text}</p>
      <Button look={look} size={size} clickHandler={onRetry}>
        {t('vyx.all.tryagain')}
      </Button>
    </>
  );
}
