import { expect, test } from 'vitest';
import { watchAnswer } from './watchAnswer';

test('an answer without content is one, though the browser gives it a body', () => {
  const answer = Object.defineProperty(new Response(''), 'status', { value: 204 });
  expect(watchAnswer(answer, () => {})).toBe(answer);
});
