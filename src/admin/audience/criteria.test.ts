/*
 * Checks the conversion between a filter, grouped by key, and the flat list of criteria. Each
 * entry of `CASES` goes to criteria and back in one test; another test covers stored criteria that
 * lack a key and so can only be read back.
 */
import { expect, test } from 'vitest';
import {
  type AudienceCriterion,
  audienceCriteriaToFilter,
  type DimensionFilter,
  filterToAudienceCriteria,
} from './criteria';

type Row = Partial<AudienceCriterion>;

const named = (entity_type_id: string, entity_id: number | string, key: string): Row => ({
  entity_type_id,
  entity_id,
  target_audience_criteria_type_id: key,
});
/**
 * `row` comes last, so a case can replace defaults such as the `entity_id` of 0, which a
 * comparison keeps.
 */
const ofField = (row: Row): Row => ({
  entity_type_id: 'AV',
  entity_id: 0,
  attribute_id: 7,
  label: 'Cargo',
  filter_key: 'job',
  ...row,
});
const conditionOn = (value: object): DimensionFilter => ({
  job: { label: 'Cargo', values: [{ attribute_id: 7, ...value }] },
});

/**
 * In the range, the filter's `value` of 0 becomes the `entity_id`, and the bounds are repeated:
 * "2026-01-01" appears as both `start_value` and `value`.
 */
const CASES: [what: string, filter: DimensionFilter, criteria: Row[]][] = [
  ['nothing', {}, []],
  [
    'several of each, in the order of the chips',
    { userStatus: ['1'], competition_finished: [201, 202], group: [3] },
    [
      named('SU', '1', 'userStatus'),
      named('CP', 201, 'competition_finished'),
      named('CP', 202, 'competition_finished'),
      named('GR', 3, 'group'),
    ],
  ],
  [
    'who is in no environment',
    { competition_not_participate_any: [1] },
    [named('CP', 1, 'competition_not_participate_any')],
  ],
  [
    'every other kind of thing',
    { track: [1], round: [2], user: [3], attemptStatus: [4], userProfile: [3], adminProfile: [6] },
    [
      named('TR', 1, 'track'),
      named('RD', 2, 'round'),
      named('US', 3, 'user'),
      named('TE', 4, 'attemptStatus'),
      named('PU', 3, 'userProfile'),
      named('PA', 6, 'adminProfile'),
    ],
  ],
  ['an option of a field', conditionOn({ value: 71 }), [ofField({ entity_id: 71 })]],
  [
    'a range',
    conditionOn({
      value: 0,
      target_audience_criteria_type_id: 'in_between',
      start_value: '2026-01-01',
      end_value: '2026-01-31',
    }),
    [
      ofField({
        target_audience_criteria_type_id: 'in_between',
        start_value: '2026-01-01',
        end_value: '2026-01-31',
        value: '2026-01-01',
        value_2: '2026-01-31',
      }),
    ],
  ],
];

test.each(CASES)('a filter for %s becomes criteria, and the same filter again', (_, filter, criteria) => {
  const made = filterToAudienceCriteria(filter);
  // `toEqual` ignores undefined properties, so the expected rows can omit bounds that a condition
  // does not have.
  expect(made).toEqual(criteria);
  const back = audienceCriteriaToFilter(made);
  expect(back).toEqual(filter);
  // `toEqual` also ignores the order of keys, hence this separate check.
  expect(Object.keys(back)).toEqual(Object.keys(filter));
});

test('stored criteria without a key are recognised by their type and field', () => {
  const languages = [{ language_id: 'pt-BR' as const, text: 'Cargo' }];
  // "PA" leads to the key "adminProfile"; the field's key "job" comes from `attributes.name`, and
  // its `entity_id` 71 becomes the `value`.
  const stored: AudienceCriterion[] = [
    { entity_type_id: 'PA', entity_id: 6 },
    { entity_type_id: 'AV', entity_id: 71, attribute_id: 7, attributes: { name: 'job', languages } },
  ];
  expect(audienceCriteriaToFilter(stored)).toEqual({ adminProfile: [6], ...conditionOn({ value: 71 }) });
});
