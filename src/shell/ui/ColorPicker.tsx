/*
 * Wraps the hex color picker of react-colorful so that its sliders carry translated names.
 */
import { HexColorPicker } from 'react-colorful';
import { useTranslate } from '~/core/translation/translate';

interface ColorPickerProps {
  color: string;
  onChange: (color: string) => void;
}

export default function ColorPicker({ color, onChange }: ColorPickerProps) {
  const t = useTranslate();
  const names = [t('vyx.ui.colorshade'), t('vyx.ui.colorhue')];
  /** The picker itself names its two sliders in English only. */
  function nameSliders(picker: HTMLDivElement | null) {
    // Names go by position, shade first and hue second, so their order must match the picker's.
    // React passes null when the element is removed.
    picker?.querySelectorAll('[role="slider"]').forEach((slider, index) => {
      slider.setAttribute('aria-label', names[index] ?? '');
    });
  }
  return (
    <div ref={nameSliders}>
      <HexColorPicker color={color} onChange={onChange} />
    </div>
  );
}
