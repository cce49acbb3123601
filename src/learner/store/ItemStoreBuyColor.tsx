import { useTranslate } from '~/core/translation/translate';
import { storePalette } from './storePalette';

interface ItemStoreBuyColorProps {
  /** the one in force */
  color: string;
  onColorClick: (color: string) => void;
}

export function ItemStoreBuyColor({ color, onColorClick }: ItemStoreBuyColorProps) {
  const t = useTranslate();
  return (
    <fieldset className="ItemStoreBuyColor">
      <legend>{t('vyx.store.selectcolor')}</legend>
      {storePalette.map((one) => (
        <button
          key={one}
          type="button"
          className="ItemStoreBuyColorItem"
          style={{ backgroundColor: `#${one}` }}
          aria-label={`#${one}`}
          aria-pressed={one === color}
          onClick={() => onColorClick(one)}
        />
      ))}
    </fieldset>
  );
}
