/*
 * Checks that audience filters, once converted to criteria, select the expected people from a
 * sandbox company with a fixed date. The company is built once and shared, and the loop before the
 * tests gives two of the three people a hiring date that the field cases rely on. Each test limits
 * its search to those three, so other people in the sandbox cannot affect the results.
 */
import { expect, test } from 'vitest';
import { type DimensionFilter, filterToAudienceCriteria } from '../../src/admin/audience/criteria';
import { createSandbox } from '../createSandbox';
import { peopleMatching } from './criteria';
import { accountOf } from './people';

const company = createSandbox({ now: new Date('2026-03-02T12:00:00Z') }).world.instances[0]!;
const [ANA, MARINA, DAVI] = [101, 102, 103];
const HIRED = 7;
/** Module that Ana has begun and that Davi has passed in the last of five attempts. */
const TRAINING = 2010601;
// Davi gets no date here, which is why the empty field case finds him alone.
for (const [user_id, date] of [
  [ANA, '2024-05-01'],
  [MARINA, '2020-01-15'],
] as const)
  accountOf(company, { user_id }).attributes = [{ attribute_id: HIRED, date, value: date }];

const hired = (operator: string, start_value: string, end_value?: string): DimensionFilter => ({
  hired: {
    label: 'Admissão',
    values: [
      {
        attribute_id: HIRED,
        target_audience_criteria_type_id: operator,
        start_value,
        end_value,
        entity_id: 0,
      },
    ],
  },
});

test.each<[what: string, filter: DimensionFilter, found: number[]]>([
  ['nothing', {}, [ANA, MARINA, DAVI]],
  ['managers', { userProfile: [3] }, [MARINA]],
  ['all of two things', { userProfile: [3], group: [12] }, []],
  ['one of two groups', { group: [11, 12] }, [ANA, MARINA, DAVI]],
  ['neither of two environments', { competition_not_participate: [202, 203] }, [DAVI]],
  ['who has passed a module', { round: [TRAINING], attemptStatus: [2] }, [DAVI]],
  ['who has failed or not begun it', { round: [TRAINING], attemptStatus: [6, 8] }, [MARINA]],
  ['administrators', { adminProfile: [1] }, [MARINA]],
  ['a day', hired('equal_to', '2024-05-01'), [ANA]],
  ['a time', hired('in_between', '2020-01-15', '2024-04-30'), [MARINA]],
  ['later days', hired('greater_than', '2020-01-15'), [ANA]],
  ['an empty field', hired('is_empty', 'is_empty_field_value'), [DAVI]],
])('peopleMatching finds people by %s', (_, filter, found) => {
  // `user` is spread last, so it is combined with the case's own filter: a person must meet both.
  const add = filterToAudienceCriteria({ ...filter, user: [ANA, MARINA, DAVI] });
  // `toEqual` also compares order, so `found` must list ids in the order in which `peopleMatching`
  // returns people.
  expect(peopleMatching(company, { add }).map(({ user_id }) => user_id)).toEqual(found);
});

test('leaves out people who meet any of the exceptions', () => {
  const add = filterToAudienceCriteria({ user: [ANA, MARINA, DAVI] });
  // One match is enough here: Davi goes by his id and Marina by her role.
  const exception = filterToAudienceCriteria({ user: [DAVI], userProfile: [3] });
  expect(peopleMatching(company, { add, exception }).map(({ user_id }) => user_id)).toEqual([ANA]);
});
