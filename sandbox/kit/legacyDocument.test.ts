// @vitest-environment node
import { expect, test } from 'vitest';
import { legacyDocument } from './legacyDocument';

test('values become texts and an element that stands alone is no list', () => {
  const document = { TRACK: [{ id: 7, main: true, end: null, ROUND: [{ id: 1 }, { id: 2 }] }], NOTE: [] };
  expect(legacyDocument(document)).toEqual({
    ROOT: { TRACK: { id: '7', main: 'true', ROUND: [{ id: '1' }, { id: '2' }] } },
  });
});
