import { HexColorPicker } from 'react-colorful';
import { useTranslate } from '~/core/translation/translate';

/** The picker fails if it starts with a text that is no colour, such as an empty one. */
const START = '#ff0000';
const isColor = (text: string) => /^#([\da-f]{3}|[\da-f]{6})$/i.test(text);

interface ColorPickerProps {
  color: string;
  onChange: (color: string) => void;
}

export default function ColorPicker({ color, onChange }: ColorPickerProps) {
  const t = useTranslate();
  const names = [t('vyx.ui.colorshade'), t('vyx.ui.colorhue')];
  /** The picker only has English names for its two sliders. */
  function nameSliders(picker: HTMLDivElement | null) {
    picker?.querySelectorAll('[role="slider"]').forEach((slider, index) => {
      slider.setAttribute('aria-label', names[index] ?? '');
    });
  }
  return (
    <div ref={nameSliders}>
      <HexColorPicker color={isColor(color) ? color : START} onChange={onChange} />
    </div>
  );
}
