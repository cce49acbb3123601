/*
 * Checks that a 204 bypasses the progress stream, with `status` overridden because the constructor
 * refuses a body for it.
 */
import { expect, test } from 'vitest';
import { watchAnswer } from './watchAnswer';

test('watchAnswer returns an answer with status 204 unchanged, though the browser gives it a body', () => {
  const answer = Object.defineProperty(new Response(''), 'status', { value: 204 });
  expect(watchAnswer(answer, () => {})).toBe(answer);
});
