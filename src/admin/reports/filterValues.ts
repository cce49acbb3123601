import type { ReportFilterName } from '~/data/reportFilters';
import { type DateRangePreset, presetOfRange, rangeOfPreset } from '../kit/dateRanges';

/**
 * Parameters of a report, by the names of its filters. `null` means that the filter does not restrict the
 * report.
 */
export type ReportParams = Record<string, string | null>;

/** Values of the filter panel, all as texts. Several choices in one filter are separated by commas. */
export interface FilterState {
  values: Partial<Record<ReportFilterName, string>>;
  /** "all" for the whole period, without dates */
  range: DateRangePreset | 'all';
}

export interface Panel {
  available: ReportFilterName[];
  /** true for the new one of the two filter panels, which reports opened from the catalogue use */
  isNew: boolean;
  /**
   * true to show the filters of both the new and the classic panel, since a saved filter may use any of them
   */
  isWhole?: boolean;
}

/** Options of filters with fixed choices. */
export const FILTER_OPTIONS = {
  userStatus: [
    { value: '1', label: 'vyx.admin.ReportViewFilters.ActiveStatus' },
    { value: '0', label: 'vyx.admin.ReportViewFilters.InactiveStatus' },
  ],
  profileUserTrackIds: [
    { value: '1', label: 'vyx.admin.ReportViewFilters.MandatoryType' },
    { value: '2', label: 'vyx.admin.ReportViewFilters.ParticipateType' },
    { value: '3', label: 'vyx.admin.ReportViewFilters.ManagerType' },
  ],
  origin: [
    { value: '4', label: 'vyx.admin.ReportViewFilters.OriginImport' },
    { value: '3', label: 'vyx.admin.ReportViewFilters.OriginIntegration' },
    { value: '1', label: 'vyx.admin.ReportViewFilters.OriginManual' },
    { value: '2', label: 'vyx.admin.ReportViewFilters.OriginTargetAudience' },
  ],
  entityTypeId: [
    { value: 'null', label: 'vyx.admin.ReportViewFilters.Select' },
    { value: 'CP', label: 'vyx.admin.ReportViewFilters.Competition' },
    { value: 'AT', label: 'vyx.admin.ReportViewFilters.Activity' },
    { value: 'RD', label: 'vyx.admin.ReportViewFilters.Round' },
    { value: 'PU', label: 'vyx.admin.ReportViewFilters.UserProfile' },
    { value: 'TE', label: 'vyx.admin.ReportViewFilters.Attempt' },
    { value: 'TR', label: 'vyx.admin.ReportViewFilters.Track' },
    { value: 'US', label: 'vyx.admin.ReportViewFilters.User' },
    { value: 'VG', label: 'vyx.admin.ReportViewFilters.CompetitionGroup' },
  ],
};

/** Filters that allow several choices. */
const MULTIPLE = ['userStatus', 'profileUserTrackIds', 'origin'] as const;
const isMultiple = (name: ReportFilterName): name is (typeof MULTIPLE)[number] =>
  (MULTIPLE as readonly string[]).includes(name);

/**
 * Filters that only the new or only the classic panel offers. Filters that the open panel hides are not sent.
 */
const OF_ONE_PANEL: Partial<Record<ReportFilterName, 'new' | 'classic'>> = {
  profileUserTrackIds: 'new',
  origin: 'new',
  text: 'new',
  activityType: 'new',
  showOnlyPlayers: 'classic',
};

/**
 * The available filters that a panel shows: filters in `OF_ONE_PANEL` belong only to the new or only to the
 * classic panel.
 */
export const shownFilters = ({ available, isNew, isWhole }: Panel) =>
  available.filter((name) => {
    const panel = OF_ONE_PANEL[name];
    return !panel || isWhole || (panel === 'new') === isNew;
  });

export const hasDates = (available: ReportFilterName[]) =>
  available.includes('startDate') && available.includes('endDate');

/** Values that mean "nothing chosen". In a typed text they are ordinary characters. */
const NONE = ['null', '0'];
const isEmpty = (name: ReportFilterName, value: string | null) =>
  !value || (name !== 'text' && NONE.includes(value));

function textOf(name: ReportFilterName, value: string | null, isNew: boolean): string {
  if (!isMultiple(name)) return isEmpty(name, value) ? '' : String(value);
  const all = FILTER_OPTIONS[name].map((option) => option.value);
  if (value === null || value === 'null') return name === 'userStatus' && !isNew ? '' : all.join();
  const chosen = String(value)
    .split(',')
    .map((one) => one.trim());
  return chosen.filter((one) => all.includes(one)).join();
}

/**
 * The panel's values for a report requested with `params`. Without dates, the period is the last seven days.
 */
export function filterState(panel: Panel, params: ReportParams = {}): FilterState {
  // The service uses another name for this filter than the catalogue.
  const known: ReportParams = { userDidNotAccessActivity: params.showUserDidNotAccessActivity!, ...params };
  const values: FilterState['values'] = {};
  for (const name of shownFilters(panel)) {
    const value = known[name];
    const text = value === undefined ? '' : textOf(name, value, panel.isNew);
    if (text) values[name] = text;
  }
  const { startDate, endDate } = values;
  if (params.presetRangeSelected === 'all') return { values, range: 'all' };
  return { values, range: startDate && endDate ? presetOfRange({ startDate, endDate }) : '7d' };
}

/** Changes a filter, and clears tracks and modules that belong to the environment or track chosen before. */
export function changeFilter(
  { values, range }: FilterState,
  name: ReportFilterName,
  value: string,
): FilterState {
  const within = {
    ...(name === 'competitionId' && { trackId: undefined, roundId: undefined }),
    ...(name === 'trackId' && { roundId: undefined }),
  };
  return {
    range,
    values: { ...values, ...within, [name]: isEmpty(name, value) && !isMultiple(name) ? undefined : value },
  };
}

export function changeRange({ values }: FilterState, range: FilterState['range']): FilterState {
  const dates = range === 'all' ? { startDate: undefined, endDate: undefined } : rangeOfPreset(range);
  return { range, values: { ...values, ...dates } };
}

const ALL_ORIGINS = '1, 2, 3, 4';

/** Parameters for requesting a report with the panel's values. */
export function paramsOf(panel: Panel, { values, range }: FilterState): ReportParams {
  const shown = shownFilters(panel);
  const { userStatus = '', origin, profileUserTrackIds } = values;
  const given = Object.entries(values).filter(
    ([name, value]) => value && shown.includes(name as ReportFilterName),
  );
  const params: ReportParams = Object.fromEntries(given);
  const put = (name: ReportFilterName, value: string | null) => {
    if (panel.available.includes(name)) params[name] = value;
  };

  delete params.startDate;
  delete params.endDate;
  if (hasDates(panel.available)) {
    if (range === 'all') params.presetRangeSelected = 'all';
    // A ready-made range is counted from today, however long the page has been open.
    else if (range !== 'custom') Object.assign(params, rangeOfPreset(range));
    else {
      const { startDate, endDate } = rangeOfPreset('7d');
      Object.assign(params, {
        startDate: values.startDate || startDate,
        endDate: values.endDate || endDate,
      });
    }
  }
  const isEverybody = userStatus.includes('1') && userStatus.includes('0');
  put('userStatus', isEverybody || (!userStatus && !panel.isNew) ? null : userStatus || '1');
  put('profileUserTrackIds', profileUserTrackIds || null);
  put('showUsersWhoHaveNeverAccessed', values.showUsersWhoHaveNeverAccessed || null);
  put('origin', origin || ALL_ORIGINS);
  put('text', values.text || null);
  if (params.userDidNotAccessActivity) params.showUserDidNotAccessActivity = params.userDidNotAccessActivity;
  return params;
}

/** Whether the range ends before it begins. Dates written as "2026-03-05" can be compared as texts. */
export const isReversed = ({ startDate, endDate }: ReportParams) =>
  Boolean(startDate && endDate && startDate > endDate);

/** The first empty filter without which the report cannot run. */
export function missingFilter(
  panel: Panel,
  required: string[],
  state: FilterState,
): ReportFilterName | undefined {
  const params = paramsOf(panel, state);
  // The panel's values count, too, because active and inactive people together are sent as `null`.
  const isGiven = (name: ReportFilterName) => Boolean(params[name] || state.values[name]);
  return panel.available.find(
    (name) => (required.includes(name) || name === 'entityTypeId') && !isGiven(name),
  );
}
