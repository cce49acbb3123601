/*
 * Shows how many characters may still be typed, in the danger colour when exactly none are left.
 */
import { useTranslate } from '~/core/translation/translate';
import { classNames } from '../display/classNames';

interface CharsLeftProps {
  typed?: unknown;
  max: number;
  visible?: boolean;
}

export function CharsLeft({ typed, max, visible }: CharsLeftProps) {
  const t = useTranslate();
  if (!visible) return null;
  // Anything but a string counts as empty: with `max` 50, the number 123 leaves 50.
  const left = max - (typeof typed === 'string' ? typed.length : 0);
  return (
    <span className={classNames('CharsLeft text-xs ml-5', left === 0 ? 'color-danger' : 'color-gray-3')}>
      {t('vyx.admin.CharsLeft.CharactersRemaining')} {left}
    </span>
  );
}
