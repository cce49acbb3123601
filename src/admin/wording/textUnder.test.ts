/*
 * Checks how `TextNotes` finds the translation keys of a text as it appears on the page, where
 * numbers, line breaks or markup can make it differ from the noted one.
 */
import { expect, test } from 'vitest';
import { TextNotes } from './textUnder';

const notes = new TextNotes();
notes.note('menu.ranking', 'Ranking');
notes.note('page.title', 'Ranking');
notes.note('menu.tracks', 'Trilhas');
notes.note('welcome', 'Olá, Ana!\n Bom dia.');
notes.note('terms', 'Leia os <b>termos de uso</b> antes.');

// Without "Trilhas", the text ": 12" has no letters left, and ": 50 MB" has none once the size is
// cut, so both match. "de café" remains in the last case, so it finds nothing.
test.each([
  ['one of two texts that say the same', 'Ranking', ['menu.ranking', 'page.title']],
  ['a text with its number', ' Trilhas: 12', ['menu.tracks']],
  ['a text with its limit', 'Trilhas: 50 MB', ['menu.tracks']],
  ['a filled text over two lines', 'Olá, Ana! Bom dia.', ['welcome']],
  ['a part of one with markup', 'termos de uso', ['terms']],
  ['what people have written themselves', 'Trilhas de café', []],
])('a click on %s finds the keys of its text', (_, shown, keys) => {
  expect(notes.keysOf(shown)).toEqual(keys);
});

test('the keys of the current page come before those of other pages with the same text', () => {
  const pages = new TextNotes();
  pages.note('old', 'Salvar');
  pages.note('notice', 'Salvo!');
  // Both texts are now earlier ones, and only "Salvar" is noted again.
  pages.begin();
  pages.note('new', 'Salvar');
  expect([pages.keysOf('Salvar'), pages.keysOf('Salvo!')]).toEqual([['new'], ['notice']]);
});
