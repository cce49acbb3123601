/*
 * Checks which items a text finds, and in which order, with data that makes the rule for tracks
 * visible.
 */
import { expect, it } from 'vitest';
import { matchingItems, type SearchItem } from './search';

const item = (entity_type_id: SearchItem['entity_type_id'], name: string, description: string | null) => ({
  entity_type_id,
  name,
  description,
  route_navigation: null,
});
/**
 * All three contain "torra", but the track only in its description, which does not count. The
 * module's null description must not break the search.
 */
const items = [
  item('TR', 'Café especial', 'Tudo sobre torra'),
  item('AT', 'Curva', 'A torra em três fases'),
  item('RD', 'Torra clara', null),
];

// Blanks around the text are trimmed and accents ignored, so " CAFE " finds "Café especial";
// blanks alone find nothing.
it.each([
  ['torra', ['Curva', 'Torra clara']],
  [' CAFE ', ['Café especial']],
  ['  ', []],
])('a search for "%s" finds %j', (text, names) => {
  expect(matchingItems(items, text).map(({ name }) => name)).toEqual(names);
});
