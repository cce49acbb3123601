/*
 * Checks what `sanitizeTrack` does to the display options and the library page of a track,
 * depending on its type.
 */
import { expect, test } from 'vitest';
import { sanitizeTrack } from './cleaning';
import type { TrackValues } from './tracks';

// In the last row the type goes from "lista" to "icons", so `ALL_SHOWN` overrides the false in the
// values. The gallery rows keep that false.
test.each([
  ['a gallery', 'gallery', 'gallery', false],
  ['what was a gallery and may be one again', 'icons', 'gallery', false],
  ['no other', 'icons', 'lista', true],
])('a track stores whether modules’ names are shown in %s', (_, type_id, storedType, isShown) => {
  const track = { type_id, show_mission_name: false } as TrackValues;
  expect(sanitizeTrack(track, [], storedType).show_mission_name).toBe(isShown);
});

// With "customhtml", library id 3 survives only while no file is uploaded.
test.each([
  ['stays until there is a package', 'customhtml', undefined, 3],
  ['goes with the package of another page', 'customhtml', new File([], 'trilha.zip'), null],
  ['goes from a list', 'lista', undefined, null],
])('the stored library of a track %s', (_, type_id, UploadedImage, expected) => {
  const track = { type_id, UploadedImage, library_track_id: 3 } as TrackValues;
  expect(sanitizeTrack(track, []).library_track_id).toBe(expected);
});
