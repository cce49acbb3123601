/*
 * Routes come out with one leading slash whether or not the input has "#" or "/", while full URLs
 * and empty input give undefined.
 */
import { expect, it } from 'vitest';
import { routeOf } from './routeOf';

it.each([
  ['#/competition/201/blog', '/competition/201/blog'],
  ['/competition/201/blog', '/competition/201/blog'],
  ['competition/201/blog?search=a', '/competition/201/blog?search=a'],
  ['https://example.com/', undefined],
  ['', undefined],
  [undefined, undefined],
])('%s leads to %s', (text, route) => {
  expect(routeOf(text)).toBe(route);
});
