// @vitest-environment node
import { expect, test } from 'vitest';
import { legacyDocument } from './legacyDocument';

// `toEqual` ignores keys whose value is undefined, so `end` and `NOTE`, which are converted to
// undefined, count as missing here.
test('legacyDocument turns values into texts, and a list with one element into that element', () => {
  const document = { TRACK: [{ id: 7, main: true, end: null, ROUND: [{ id: 1 }, { id: 2 }] }], NOTE: [] };
  expect(legacyDocument(document)).toEqual({
    ROOT: { TRACK: { id: '7', main: 'true', ROUND: [{ id: '1' }, { id: '2' }] } },
  });
});
