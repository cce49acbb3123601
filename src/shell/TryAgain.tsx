import { isRefused } from '~/core/http/apiError';
import { useTranslate } from '~/core/translation/translate';
import { Button, type ButtonProps } from './ui/buttons/Button';

interface TryAgainProps extends Pick<ButtonProps, 'type' | 'size'> {
  /** says what could not be loaded */
  text: string;
  /** why it could not */
  error: unknown;
  onRetry: () => void;
}

/** Says what is missing, with a way to ask for it again; what was refused is refused the next time, too. */
export function TryAgain({ text, error, onRetry, type = '2', size = '2' }: TryAgainProps) {
  const t = useTranslate();
  if (isRefused(error)) return <p>{t('vyx.ui.notallowed')}</p>;
  return (
    <>
      <p>{text}</p>
      <Button type={type} size={size} clickHandler={onRetry}>
        {t('vyx.all.tryagain')}
      </Button>
    </>
  );
}
