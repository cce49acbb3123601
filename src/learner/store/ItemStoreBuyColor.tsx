/*
 * Offers the store's palette as colour buttons, keeping no choice of its own: it marks the colour
 * it is given and reports a press to its parent.
 */
import { useTranslate } from '~/core/translation/translate';
import { storePalette } from './storePalette';

interface ItemStoreBuyColorProps {
  /** Set while the avatar is still loading. */
  disabled: boolean;
  /**
   * Hex digits without a leading #. Capitals are lowered before comparing, so FF0000 would match
   * ff0000.
   */
  color: string;
  onColorClick: (color: string) => void;
}

export function ItemStoreBuyColor({ disabled, color, onColorClick }: ItemStoreBuyColorProps) {
  const t = useTranslate();
  return (
    <fieldset className="ItemStoreBuyColor" disabled={disabled}>
      <legend>{t('vyx.store.selectcolor')}</legend>
      {storePalette.map(([one, name]) => (
        <button
          key={one}
          type="button"
          className="ItemStoreBuyColorItem"
          style={{ backgroundColor: `#${one}` }}
          title={t(name)}
          aria-label={t(name)}
          aria-pressed={one === color.toLowerCase()}
          onClick={() => onColorClick(one)}
        />
      ))}
    </fieldset>
  );
}
