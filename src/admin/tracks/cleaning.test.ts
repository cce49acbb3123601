import { expect, test } from 'vitest';
import { sanitizeTrack } from './cleaning';
import type { TrackValues } from './tracks';

test.each([
  ['a gallery', 'gallery', 'gallery', false],
  ['what was a gallery and may be one again', 'icons', 'gallery', false],
  ['no other', 'icons', 'lista', true],
])('the modules’ names stay hidden in %s', (_, type_id, storedType, isShown) => {
  const track = { type_id, show_mission_name: false } as TrackValues;
  expect(sanitizeTrack(track, [], storedType).show_mission_name).toBe(isShown);
});
