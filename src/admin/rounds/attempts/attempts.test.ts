/*
 * Checks that canBeDeleted refuses attempts with a recertification unless their status is one of
 * those without a renewal.
 */
import { expect, test } from 'vitest';
import { canBeDeleted } from './attempts';

test.each([
  [null, 'aprovado', true],
  [7, 'aprovado', false],
  [7, 'aguardando_correcao', false],
  [7, 'reprovado', true],
])(
  'an attempt in the recertification %s with the status %s can be deleted: %s',
  (attempRecertificationId, statusId, can) => {
    expect(canBeDeleted({ attempRecertificationId, statusId })).toBe(can);
  },
);
