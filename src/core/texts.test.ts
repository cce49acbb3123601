import { expect, test } from 'vitest';
import { containsIgnoringAccents, toTitleCase } from './texts';

test.each([
  ['São Paulo', 'sao', true],
  ['café', 'CAFE', true],
  // the accent as a letter of its own, as some keyboards and files write it
  ['Jose\u0301', 'jose', true],
  ['Ana', '', true],
  ['Ana', 'anna', false],
])('"%s" contains "%s": %s', (text, query, expected) => {
  expect(containsIgnoringAccents(text, query)).toBe(expected);
});

test('names get their capitals', () => {
  expect(toTitleCase('  ÉRICA-maria  da_silva 2B')).toBe('Érica Maria Da Silva 2b');
  expect(toTitleCase("JOÃO D'ÁVILA")).toBe("João D'Ávila");
});
