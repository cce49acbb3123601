/*
 * Checks that `linkRecord` takes author and date from the link to the given environment, and falls
 * back to the current user without one.
 */
import { expect, test } from 'vitest';
import type { LinkedGroup } from '../environments';
import { linkRecord } from './groupLinks';

test('a group keeps who linked it to this environment, though it is linked to others, too', () => {
  const group = {
    group_id: 7,
    competition_groups: [
      { competition_id: 1, linked_by: 10, registration_date: '2026-01-05T09:00:00Z' },
      { competition_id: 2, linked_by: 20, registration_date: '2026-02-05T09:00:00Z' },
    ],
  } as LinkedGroup;
  expect(linkRecord(group, 2, 30)).toEqual({
    group_id: 7,
    linked_by: 20,
    registration_date: '2026-02-05T09:00:00Z',
  });
  // No link to environment 3 exists, so user 30 becomes the author.
  expect(linkRecord(group, 3, 30)).toMatchObject({ linked_by: 30 });
});
