import { expect, test } from 'vitest';
import { wholeIcon } from './wholeIcon.ts';

test.each([
  ['M10 10l20 0 0 20z', '0 0 40 40'],
  // A Bézier curve covers three quarters of the way to its control points: here 30 of 40 units.
  ['M10 10c0-40 20-40 20 0s20 40 20 0z', '0 -20 50 60'],
  ['M20 0a10 10 0 1 0 0 20z', '0 0 40 40'],
  ['M5 20a10 10 0 1 0 20 0z m-8 0', '-3 0 43 40'],
])('the icon %s gets a `viewBox` around its whole drawing', (path, frame) => {
  const svg = (box: string) => `<svg viewBox="${box}"><path d="${path}"/></svg>`;
  expect(wholeIcon(svg('0 0 40 40'))).toBe(svg(frame));
});
