/*
 * Checks the text helpers for searching, for capitalising names and for turning markup into plain
 * text, by comparing exact results, so that a changed space or hyphen counts as a failure.
 */
import { expect, test } from 'vitest';
import { containsIgnoringAccents, plainText, toTitleCase } from './texts';

test.each([
  ['São Paulo', 'sao', true],
  ['café', 'CAFE', true],
  // The accent as a separate character, as some keyboards and files write it.
  ['Jose\u0301', 'jose', true],
  ['Ana', '', true],
  ['Ana', 'anna', false],
])('"%s" contains "%s": %s', (text, query, expected) => {
  expect(containsIgnoringAccents(text, query)).toBe(expected);
});

test('toTitleCase starts each part of a name with a capital letter', () => {
  // The underscore separates words like a hyphen or a blank. "2B" ends as "2b" because only a
  // letter at the very start of a word, or after an apostrophe, is capitalised.
  expect(toTitleCase('  ÉRICA-maria  da_silva 2B')).toBe('Érica Maria Da Silva 2b');
  expect(toTitleCase("JOÃO D'ÁVILA")).toBe("João D'Ávila");
});

test('plainText removes the markup and keeps words apart', () => {
  const markup =
    '<h2>Sete  sacas</h2><p>De <b>Minas</b>.<br>Hoje &amp; amanhã</p><img src="x" onerror="fail()">';
  expect(plainText(markup)).toBe('Sete sacas De Minas. Hoje & amanhã');
});
