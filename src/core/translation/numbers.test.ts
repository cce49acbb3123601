import { expect, test } from 'vitest';
import { EN_US, ES_ES, PT_BR } from './languages';
import { formatNumber } from './numbers';

test.each([
  [33.333, PT_BR, '33,33'],
  ['33.3', ES_ES, '33,3'],
  ['1008.5', EN_US, '1,008.5'],
  [0, PT_BR, '0'],
  ['N/A', PT_BR, 'N/A'],
  ['', PT_BR, ''],
  [undefined, PT_BR, ''],
] as const)('%j reads in %s as "%s"', (value, language, text) =>
  expect(formatNumber(value, language)).toBe(text),
);
