/*
 * Checks which field of an invitation is reported as wrong, if any.
 */
import { expect, test } from 'vitest';
import { problemOf } from './invitations';

test.each([
  ['', '', undefined],
  ['Bia', 'bia@girassol.example', undefined],
  ['', 'bia@girassol.example', 'name'],
  ['Bia', ' ', 'email'],
  ['Bia', 'bia@girassol', 'email'],
  ['Bia', 'bia@girassol.e', 'email'],
  ['Bia', 'NINA@girassol.example', 'email'],
])('an invitation with "%s" and "%s" is refused at %s', (name, email, field) => {
  const row = { name, email, password: '' };
  const earlier = { name: 'Nina', email: 'nina@girassol.example', password: '', isSent: true };
  expect(problemOf(row, [earlier, row])?.[0]).toBe(field);
});
