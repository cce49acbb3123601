/*
 * Checks which tracks a menu lists, and in what order, with and without grouping. The ids are
 * joined into one string so that a wrong order fails too.
 */
import { expect, test } from 'vitest';
import { tracksInMenu } from './trackMenu';

const track = (id: string, typeId: string, allowThumbnail = '0', main?: string) => ({
  id,
  typeId,
  allowThumbnail,
  main,
});
/**
 * Only the last track is marked as main, so cutting it off in the third case forces the fallback
 * to the first gallery track.
 */
const TRACKS = [
  track('icons', 'icons'),
  track('gallery 1', 'lista', '1'),
  track('list', 'lista'),
  track('gallery 2', 'lista', '1', 'true'),
];

test.each([
  ['every track', false, TRACKS, 'icons, gallery 1, list, gallery 2'],
  ['the main one for the gallery', true, TRACKS, 'gallery 2, list, icons'],
  ['the first one without a main one', true, TRACKS.slice(0, 3), 'gallery 1, list, icons'],
])('the menu of tracks lists %s', (_, isGalleryGrouped, tracks, expected) => {
  const listed = tracksInMenu(tracks, isGalleryGrouped);
  expect(listed.map(({ id }) => id).join(', ')).toBe(expected);
});
