/*
 * Checks how the text of a map's script is told apart as a map, a missing file or an unreadable
 * response. The sample layers go through JSON text and must come back equal.
 */
import { expect, it } from 'vitest';
import { addTrackLayer } from '~/admin/tracks/designer/layerList';
import { newTrackLayer } from './catalogue';
import { parseStoredMap } from './storedMap';

const layers = addTrackLayer([], newTrackLayer('pin'));
const data = JSON.stringify({ layers });
const storeError = (code: string) =>
  `<?xml version="1.0" encoding="UTF-8"?>\n<Error><Code>${code}</Code><Message>-</Message></Error>`;

// Losing its last 20 characters leaves the JSON unclosed, so `JSON.parse` throws. That must give
// 'unreadable' and not 'none', or an existing map could be taken for missing.
it.each([
  ['a map', `var data = ${data}`, 'map'],
  ['a map in the older form', `var data=${data};`, 'map'],
  ['a file that the store does not have', storeError('AccessDenied'), 'none'],
  ['a store that is busy', storeError('SlowDown'), 'unreadable'],
  ['a map that was cut off on its way', `var data = ${data.slice(0, -20)}`, 'unreadable'],
  ['a page in place of the file', '<!doctype html><title>Error</title>', 'unreadable'],
  ['a script that does more', `var data = ${data}; alert(1)`, 'unreadable'],
])('parseStoredMap recognises %s', (_, text, expected) => {
  const stored = parseStoredMap(text);
  expect(stored.is).toBe(expected);
  if (stored.is === 'map') expect(stored.layers).toEqual(layers);
});

it('leaves out layers that can’t be drawn', () => {
  const text = `var data = ${JSON.stringify({ layers: [null, { type: 'pin', attr: {} }, ...layers] })}`;
  expect(parseStoredMap(text)).toEqual({ is: 'map', layers });
});
