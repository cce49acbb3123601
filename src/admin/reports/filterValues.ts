import type { ReportFilterName } from '~/data/reportFilters';
import { type DateRangePreset, presetOfRange, rangeOfPreset } from '../kit/dateRanges';

/** What a report is asked with, by the names of its filters; `null` says that a filter is not to narrow it. */
export type ReportParams = Record<string, string | null>;

/** What the panel holds: texts, and where several can be chosen their values with commas between them. */
export interface FilterState {
  values: Partial<Record<ReportFilterName, string>>;
  /** "all" for no dates at all */
  range: DateRangePreset | 'all';
}

export interface Panel {
  available: ReportFilterName[];
  /** the panel of reports that are opened from the catalogue */
  isNew: boolean;
  /** has the filters of both panels, since a saved filter may hold any */
  isWhole?: boolean;
}

/** The entries of the filters that know theirs, by key. */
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

/** Filters in which several entries can be chosen. */
const MULTIPLE = ['userStatus', 'profileUserTrackIds', 'origin'] as const;
const isMultiple = (name: ReportFilterName): name is (typeof MULTIPLE)[number] =>
  (MULTIPLE as readonly string[]).includes(name);

/** Those that one of the two panels has alone; what does not show is not sent. */
const OF_ONE_PANEL: Partial<Record<ReportFilterName, 'new' | 'classic'>> = {
  profileUserTrackIds: 'new',
  origin: 'new',
  text: 'new',
  activityType: 'new',
  showOnlyPlayers: 'classic',
};

/** The filters of a report that a panel shows. */
export const shownFilters = ({ available, isNew, isWhole }: Panel) =>
  available.filter((name) => {
    const panel = OF_ONE_PANEL[name];
    return !panel || isWhole || (panel === 'new') === isNew;
  });

export const hasDates = (available: ReportFilterName[]) =>
  available.includes('startDate') && available.includes('endDate');

/** Choices have these for "none"; in a typed text they are characters like others. */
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

/** The panel as it was when a report was asked with these params; the last week without any. */
export function filterState(panel: Panel, params: ReportParams = {}): FilterState {
  // The service reads one filter by another name than the catalogue's.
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

/** The state after a choice; what was chosen within another environment or track goes with it. */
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

/** What the panel asks for. */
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
    // The days of a ready-made range are those of today, however long the page has been open.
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

/** Whether a range ends before it begins. Days that are written like these come one after the other as texts do. */
export const isReversed = ({ startDate, endDate }: ReportParams) =>
  Boolean(startDate && endDate && startDate > endDate);

/** The first filter without which the report cannot run as it would be asked for now. */
export const missingFilter = (
  { available }: Panel,
  required: string[],
  params: ReportParams,
): ReportFilterName | undefined =>
  available.find(
    (name) =>
      (required.includes(name) || name === 'entityTypeId') && (!params[name] || params[name] === 'null'),
  );
