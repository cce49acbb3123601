/*
 * Checks how numbers and ranks are written in different languages, including input that is not a
 * number.
 */
import { expect, test } from 'vitest';
import { EN_US, ES_ES, type LanguageId, PT_BR } from './languages';
import { formatNumber, formatPlace } from './numbers';

// Without `decimals`, at most two places appear and none are padded. With 2, 1008.5 gains a zero.
test.each<[value: number | string | undefined, language: LanguageId, text: string, decimals?: number]>([
  [33.333, PT_BR, '33,33'],
  ['33.3', ES_ES, '33,3'],
  ['1008.5', EN_US, '1,008.5'],
  [0, PT_BR, '0'],
  ['N/A', PT_BR, 'N/A'],
  ['', PT_BR, ''],
  [undefined, PT_BR, ''],
  [1008.5, PT_BR, '1.008,50', 2],
])('the number %j is written in %s as "%s"', (value, language, text, decimals) =>
  expect(formatNumber(value, language, decimals)).toBe(text),
);

// English endings don't follow the last digit alone: 21 takes "st", but 11 and 112 take "th".
test.each<[language: LanguageId, texts: string[]]>([
  [PT_BR, ['1º', '2º', '3º', '4º', '11º', '21º', '112º']],
  [EN_US, ['1st', '2nd', '3rd', '4th', '11th', '21st', '112th']],
])('the places of a ranking in %s', (language, texts) =>
  expect([1, 2, 3, 4, 11, 21, 112].map((place) => formatPlace(place, language))).toEqual(texts),
);
