import { lowerFirst, upperFirst } from 'es-toolkit';
import { fillPlaceholders } from '~/core/translation/placeholders';
import type { Translate } from '~/core/translation/translate';

/** Hues by the angle at which each ends on the colour wheel, in degrees. */
const HUES = [
  [14, 'vyx.store.color.red'],
  [46, 'vyx.store.color.orange'],
  [66, 'vyx.avata.color.yellow'],
  [165, 'vyx.store.color.green'],
  [200, 'vyx.store.color.cyan'],
  [255, 'vyx.store.color.blue'],
  [292, 'vyx.store.color.purple'],
  [345, 'vyx.store.color.pink'],
  [360, 'vyx.store.color.red'],
] as const;

/**
 * Splits six hexadecimal digits into hue in degrees, colour strength and lightness, the latter two from 0 to
 * 1.
 */
function partsOf(digits: string) {
  const [red = 0, green = 0, blue = 0] = (digits.match(/../g) ?? []).map(
    (pair) => Number.parseInt(pair, 16) / 255,
  );
  const most = Math.max(red, green, blue);
  const range = most - Math.min(red, green, blue);
  const sector =
    most === red
      ? (green - blue) / range
      : most === green
        ? 2 + (blue - red) / range
        : 4 + (red - green) / range;
  return { hue: range ? (sector * 60 + 360) % 360 : 0, strength: range, lightness: most - range / 2 };
}

function baseOf({ hue, strength, lightness }: ReturnType<typeof partsOf>) {
  if (lightness < 0.1) return 'vyx.store.color.black';
  if (strength < 0.1) return lightness > 0.9 ? 'vyx.store.color.white' : 'vyx.avata.color.gray';
  // Dark or pale tones between red and yellow, such as skin, hair and leather, are called beige or brown.
  if (hue >= 8 && hue < 46 && strength < 0.65)
    return lightness > 0.68 ? 'vyx.avata.color.beige' : 'vyx.avata.color.brown';
  return HUES.find(([end]) => hue <= end)?.[1] ?? 'vyx.store.color.red';
}

/** Names a colour given in hexadecimal digits, such as "dark green". */
function colorName(digits: string, t: Translate): string {
  const parts = partsOf(digits);
  const base = baseOf(parts);
  const name = t(base);
  if (base === 'vyx.store.color.black' || base === 'vyx.store.color.white') return name;
  const shade =
    parts.lightness > 0.78 ? 'vyx.avata.color.light' : parts.lightness < 0.3 ? 'vyx.avata.color.dark' : '';
  return shade ? upperFirst(fillPlaceholders(t(shade), { color: lowerFirst(name) })) : name;
}

/** Names several colours. Numbers distinguish colours with equal names. */
export function colorNames(colors: string[], t: Translate): string[] {
  const names = colors.map((digits) => colorName(digits, t));
  return names.map((name, place) => {
    const before = names.slice(0, place).filter((other) => other === name).length;
    return before ? `${name} ${before + 1}` : name;
  });
}
