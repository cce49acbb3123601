/*
 * Pins down how parameters become the state of the filter panel and how that state becomes
 * parameters again. filterState and paramsOf form the round trip that the filters of an earlier
 * run take, and changeFilter and changeRange stand for edits in between. Expected preset dates
 * come from rangeOfPreset and not from fixed dates, so the tests hold on any day.
 */
import { expect, test } from 'vitest';
import type { ReportFilterName } from '~/data/reportFilters';
import { rangeOfPreset } from '../kit/dateRanges';
import {
  changeFilter,
  changeRange,
  type FilterState,
  filterState,
  missingFilter,
  paramsOf,
  type ReportParams,
} from './filterValues';

const panelWith = (...available: ReportFilterName[]) => ({ available, isNew: true });
const dated = panelWith('startDate', 'endDate');

test('the untouched filters of an earlier run give the same parameters', () => {
  const panel = panelWith(
    'competitionId',
    'startDate',
    'endDate',
    'userStatus',
    'origin',
    'profileUserTrackIds',
    'userDidNotAccessActivity',
  );
  // The cases cover the three kinds of period: the whole period without dates, two fixed dates,
  // and the dates of a ready-made range.
  const cases: ReportParams[] = [
    { competitionId: '201', presetRangeSelected: 'all', userStatus: null, origin: '3,1' },
    { startDate: '2026-01-05', endDate: '2026-01-09', userStatus: '0', userDidNotAccessActivity: '1' },
    { ...rangeOfPreset('28d'), userStatus: '1', profileUserTrackIds: '2', showUserDidNotAccessActivity: '1' },
  ];
  for (const params of cases) {
    // toMatchObject allows further parameters, since untouched filters can add values of their
    // own. The second trip starts from the first one's outcome and shows that repeating it changes
    // none of the given values.
    const again = paramsOf(panel, filterState(panel, params));
    expect(again).toMatchObject(params);
    expect(paramsOf(panel, filterState(panel, again))).toMatchObject(params);
  }
});

test('untouched filters are sent with the values that the panel shows', () => {
  // Without parameters the period is the preset '7d', not an empty one.
  expect(paramsOf(dated, filterState(dated))).toEqual(rangeOfPreset('7d'));
  // A report with only one of the two dates has no field for the period.
  expect(paramsOf(panelWith('endDate'), filterState(panelWith('endDate')))).toEqual({});
  const who = panelWith('userStatus', 'origin');
  expect(paramsOf(who, filterState(who))).toEqual({ userStatus: '1', origin: '1, 2, 3, 4' });
  const classic = { ...who, isNew: false };
  // With isNew false, the null for userStatus is kept, but the origin '2' gives way to the full
  // list.
  expect(paramsOf(classic, filterState(classic, { userStatus: null, origin: '2' }))).toEqual({
    userStatus: null,
    origin: '1, 2, 3, 4',
  });
});

test('choosing another environment clears the choices within the last one', () => {
  const panel = panelWith('competitionId', 'trackId', 'roundId');
  let state: FilterState = filterState(panel, { competitionId: '201', trackId: '20101', roundId: '2010101' });
  state = changeFilter(state, 'competitionId', '202');
  // Track 20101 and round 2010101 belong to environment 201, so after the change to 202 they must
  // not be sent at all.
  expect(paramsOf(panel, state)).toEqual({ competitionId: '202' });
});

test('a typed text is sent unchanged, also with leading zeros', () => {
  const panel = panelWith('text');
  const state = ['0', '00', '007'].reduce(
    (before, typed) => {
      // Each text is typed over the one before, starting from '0'. Comparing the values as numbers
      // would take '0' and '00' for the same and could lose the edit.
      const after = changeFilter(before, 'text', typed);
      expect(after.values.text).toBe(typed);
      return after;
    },
    filterState(panel, { text: '0' }),
  );
  expect(paramsOf(panel, state)).toEqual({ text: '007' });
});

// Each row holds the expected missing filter, the required names, the filters that the report
// offers and the parameters to start with. In the row for 'trackId' the environment is already
// chosen, so the next name is reported. 'entityTypeId' is reported although the list of required
// names is empty.
test.each<[ReportFilterName | undefined, string[], ReportFilterName[], ReportParams]>([
  // The start date is not missing, since the filters start with the last seven days.
  [undefined, ['startDate'], ['startDate', 'endDate'], {}],
  ['startDate', ['startDate'], ['startDate', 'endDate'], { presetRangeSelected: 'all' }],
  ['trackId', ['competitionId', 'trackId'], ['competitionId', 'trackId'], { competitionId: '201' }],
  ['entityTypeId', [], ['entityTypeId'], {}],
  [undefined, ['userStatus'], ['userStatus'], { userStatus: '1,0' }],
  // The report requires an environment but offers no filter for it, so people are not asked to choose one.
  [undefined, ['competitionId'], ['text'], {}],
])('missingFilter finds %s where %j are required', (missing, required, available, params) => {
  const panel = panelWith(...available);
  expect(missingFilter(panel, required, filterState(panel, params))).toBe(missing);
});

test('a saved ready-made range is calculated from the day of the run', () => {
  // The range says '7d' while the values hold dates from 2020. The range must win, or a saved
  // filter would repeat its old week forever.
  const old = {
    ...changeRange(filterState(dated), '7d'),
    values: { startDate: '2020-01-01', endDate: '2020-01-07' },
  };
  expect(paramsOf(dated, old)).toEqual(rangeOfPreset('7d'));
});
