/*
 * Checks that a 204 skips the copying, which would throw; `status` is overridden because the
 * constructor refuses such a response too.
 */
import { expect, test } from 'vitest';
import { watchResponse } from './watchResponse';

test('watchResponse returns a response with status 204 unchanged, though the browser gives it a body', () => {
  const response = Object.defineProperty(new Response(''), 'status', { value: 204 });
  expect(watchResponse(response, () => {})).toBe(response);
});
