import { expect, test } from 'vitest';
import { tracksInMenu } from './trackMenu';

const track = (id: string, typeId: string, allowThumbnail = '0', main?: string) => ({
  id,
  typeId,
  allowThumbnail,
  main,
});
const TRACKS = [
  track('icons', 'icons'),
  track('gallery 1', 'lista', '1'),
  track('list', 'lista'),
  track('gallery 2', 'lista', '1', 'true'),
];

test.each([
  ['every track', { isGrouped: false, isNewGeneration: false }, TRACKS, 'icons, gallery 1, list, gallery 2'],
  [
    'the main one for the gallery',
    { isGrouped: true, isNewGeneration: false },
    TRACKS,
    'gallery 2, list, icons',
  ],
  [
    'the first one without a main one',
    { isGrouped: true, isNewGeneration: false },
    TRACKS.slice(0, 3),
    'gallery 1, list, icons',
  ],
  [
    'every track on the new screen',
    { isGrouped: true, isNewGeneration: true },
    TRACKS.slice(0, 2),
    'icons, gallery 1',
  ],
])('the menu of tracks lists %s', (_, grouping, tracks, expected) => {
  expect(
    tracksInMenu(tracks, grouping)
      .map(({ id }) => id)
      .join(', '),
  ).toBe(expected);
});
