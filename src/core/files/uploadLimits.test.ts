/*
 * Tests the size and extension checks for uploads, using plain objects as blobs because only
 * `size` and `type` are read.
 */
import { expect, it } from 'vitest';
import { exceededLimit, isAccepted } from './uploadLimits';

const file = (megabytes: number, type: string) => ({ size: megabytes * 1024 * 1024, type }) as Blob;
// 2.004 MB rounds to 2 and passes, 2.01 doesn't. The 50 MB image passes because the file limit of
// 5 doesn't apply to images.
it.each([
  [2.004, 'image/png', { image: 2, file: null }, null],
  [2.01, 'image/png', { image: 2, file: null }, 2],
  [50, 'image/png', { image: null, file: 5 }, null],
  [50, 'video/mp4', { image: null, file: 5 }, 5],
])('a file of %d MB and type %s is compared with its limit', (size, type, limits, exceeded) => {
  expect(exceededLimit(file(size, type), limits)).toBe(exceeded);
});

it('an extension is accepted in any letter case', () => {
  expect(isAccepted('PHOTO.JPG', ['jpg'])).toBe(true);
  expect(isAccepted('photo.exe', ['jpg'])).toBe(false);
});
