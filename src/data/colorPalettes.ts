/**
 * Holds the ready-made colour palettes, each written as one string of nine colours parted by
 * single spaces. `palette` splits that string and gives each colour the name at the same place in
 * `NAMES`, so the order of the words alone decides which colour is which.
 */
interface ColorPalette {
  /** label key */
  label: string;
  /**
   * Keyed by `color1` to `color7`, `colorlight` and `colordark`. The values are hexadecimal
   * colours without a leading `#`, in six digits or in the short form of three, such as `fff`.
   */
  colors: Record<string, string>;
}

/**
 * The order must match the order in which the palettes are written. For `blue`, place 0 makes
 * `00c2f5` the `color1`, place 7 makes `fbfeff` the `colorlight` and place 8 makes `007a99` the
 * `colordark`. A tenth colour would find no name and end up under the key `undefined`; a missing
 * one would leave `colordark` out.
 */
const NAMES = [...[1, 2, 3, 4, 5, 6, 7].map((shade) => `color${shade}`), 'colorlight', 'colordark'];

/**
 * `written` lists nine colours: seven shades from the strongest to the palest, the light colour, the dark
 * colour.
 */
const palette = (label: string, written: string): ColorPalette => ({
  label,
  colors: Object.fromEntries(written.split(' ').map((color, place) => [NAMES[place], color])),
});

/** Ready-made palettes that a company can choose. */
export const instanceColorPalettes = {
  yellow: palette(
    'vyx.admin.instanceColorsForm.Yellow',
    'b09200 b09200 b09200 f6cd01 ffec8b fffac4 fffde7 fffef9 b09200',
  ),
  blue: palette(
    'vyx.admin.instanceColorsForm.Blue',
    '00c2f5 18cbfa 30d4ff 6adffe a5eafd e0f6fc eafcff fbfeff 007a99',
  ),
  gray: palette(
    'vyx.admin.instanceColorsForm.Gray',
    '292929 474747 515151 7D7D82 cecece efefef fff fff 292929',
  ),
  orange: palette(
    'vyx.admin.instanceColorsForm.Orange',
    'd86400 d86400 d86400 ee8f3d ffd1a3 fff0e6 fdf2e6 fffbf8 d86400',
  ),
  pink: palette(
    'vyx.admin.instanceColorsForm.Pink',
    'cc2951 cc2951 cc2951 ff88a2 ffc1d6 ffe1eb ffeef2 fff8fa cc2951',
  ),
  purple: palette(
    'vyx.admin.instanceColorsForm.Purple',
    '3f2c60 3f2c60 3f2c60 765da2 c8a2c8 e1d7eb f3e6f5 fef8ff 3f2c60',
  ),
  green: palette(
    'vyx.admin.instanceColorsForm.Green',
    '003333 004444 006666 009c93 a3f3ff c5f7ff eafffd fff 003333',
  ),
  red: palette(
    'vyx.admin.instanceColorsForm.Red',
    '561400 9e0f0f 9e0f0f ad3737 d8a5a5 fad4d4 f2e0e0 fffafa 561400',
  ),
};

/**
 * Follows the keys of the object above, so a new palette needs no change here. Renaming a key
 * changes this type too.
 */
export type PaletteName = keyof typeof instanceColorPalettes;
