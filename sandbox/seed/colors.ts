const KEYS = [
  'color1',
  'color2',
  'color3',
  'color4',
  'color5',
  'color6',
  'color7',
  'colorlight',
  'colordark',
];

/** A palette of nine colours: seven from strong to pale, then the lightest and the darkest. */
export const colorsOf = (values: string) =>
  values.split(' ').map((value, index) => ({ key: KEYS[index] ?? '', value }));
