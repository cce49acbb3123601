/*
 * Checks names in the English texts, including the numbering of equal names.
 */
import { expect, test } from 'vitest';
import texts from '~/data/labels/en-US.json';
import { colorNames } from './colorName';

test('each colour gets a name of its own, such as "Dark brown"', () => {
  const t = (key: string) => (texts as Record<string, string>)[key] ?? key;
  // The second and third colours have lightness 0.89 and 0.81, both above 0.78, hence "Light
  // beige" twice.
  const colors = ['4a2b1c', 'ffe0c7', 'f3c9a8', '2c4a86', 'cfdcfb', 'c62f39', 'b6b2ad', 'f4efe6', '17100e'];
  expect(colorNames(colors, t)).toEqual([
    'Dark brown',
    'Light beige',
    'Light beige 2',
    'Blue',
    'Light blue',
    'Red',
    'Gray',
    'White',
    'Black',
  ]);
});
