import { pickBy } from 'es-toolkit';
import type { SheetRow } from '~/core/files/sheetFile';
import { defineLoad } from '~/core/requests/defineLoad';
import { traceAdded } from '~/core/requests/findAdded';
import { query } from '~/core/requests/queries';
import { save } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';
import type { ReportFilterName } from '~/data/reportFilters';
import { REPORT_FILTER_FLAGS } from '~/data/reportFilters';
import type { ColumnVisibility } from '../results/TableColumnsModal';
import type { ReportParams } from './filterValues';

type Id = string | number;

/** Filters and columns of a report, saved under a name. */
export interface SavedReportFilter {
  report_filter_id: number;
  name: string;
  registration_date: string;
  last_update_date: string | null;
  status: boolean;
  /** values of the filters; an empty value means that the filter does not restrict the report */
  details: { filter_name: string; value: string }[];
  columns: { column_name: string; order: number }[];
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    reportsFilter: ListBody<SavedReportFilter>;
  }
}

interface Wanted {
  search?: string;
  take?: number;
}

const listRequest = (customerId: Id, reportId: Id, { search = '', take = MAX_TAKE }: Wanted = {}) => ({
  url: `/${customerId}/reportFilters/exportData/${reportId}`,
  params: { skip: 0, take, search },
});

export const loadReportFilters = defineLoad({
  entity: 'reportsFilter',
  request: (customerId: Id, reportId: Id, wanted?: Wanted) => ({
    ...listRequest(customerId, reportId, wanted),
    shouldCamelizeKeys: false,
  }),
});

const KEPT = new Set<string>([...Object.values(REPORT_FILTER_FLAGS), 'presetRangeSelected']);

/** Makes the record to save from the parameters and the visible columns of a result. */
export const savedFilterOf = (
  reportId: Id,
  name: string,
  params: ReportParams,
  columns: string[],
): Omit<SavedReportFilter, 'report_filter_id' | 'registration_date' | 'last_update_date' | 'status'> & {
  export_data_id: Id;
} => ({
  name,
  export_data_id: reportId,
  details: Object.entries(params)
    .filter(([filter]) => KEPT.has(filter))
    .map(([filter_name, value]) => ({ filter_name, value: value ?? '' })),
  columns: columns.map((column_name, order) => ({ column_name, order })),
});

/**
 * Parameters for running a saved filter. One parameter has another name in older filters, so it is given
 * under both names.
 */
export function savedParams({ details }: Pick<SavedReportFilter, 'details'>): ReportParams {
  const params = Object.fromEntries(details.map(({ filter_name, value }) => [filter_name, value || null]));
  const { userDidNotAccessActivity, showUserDidNotAccessActivity, ...others } = params;
  const isShown = userDidNotAccessActivity ?? showUserDidNotAccessActivity;
  return isShown
    ? { ...others, userDidNotAccessActivity: isShown, showUserDidNotAccessActivity: isShown }
    : others;
}

/**
 * Columns that a saved filter shows; `undefined` stands for all. A filter saved while every column was hidden
 * also shows all.
 */
export const savedColumns = ({
  columns,
}: Pick<SavedReportFilter, 'columns'>): ColumnVisibility | undefined =>
  columns.length ? Object.fromEntries(columns.map(({ column_name }) => [column_name, true])) : undefined;

type SentFilter = ReturnType<typeof savedFilterOf>;

/** Creates a saved filter, or replaces the one with the id `reportFilterId`. */
export const saveReportFilter =
  (filter: SentFilter, reportFilterId?: Id): AppThunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const url = `/${customerId}/reportFilters`;
    if (reportFilterId)
      return dispatch(save({ url: `${url}/${reportFilterId}`, method: 'put', data: filter }));
    const trace = traceAdded(
      {
        list: listRequest(customerId, filter.export_data_id),
        id: 'report_filter_id',
        isIt: ({ name }) => name === filter.name,
      },
      filter,
    );
    return dispatch(save({ url, method: 'post', data: filter }, { trace }));
  };

const SENT: (ReportFilterName | 'showUserDidNotAccessActivity')[] = [
  'competitionId',
  'trackId',
  'roundId',
  'startDate',
  'endDate',
  'userStatus',
  'showUsersWhoHaveNeverAccessed',
  'showUserDidNotAccessActivity',
  'showOnlyPlayers',
  'profileUserTrackIds',
  'entityTypeId',
  'origin',
  'text',
  'activityType',
];

/** Loads the current rows for a saved filter, with its columns only. */
export const fetchSavedFilterReportRows =
  (reportId: Id, filter: SavedReportFilter): AppThunk<Promise<SheetRow[]>> =>
  async (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    const params = savedParams(filter);
    const given = SENT.flatMap((name) => (params[name] ? [[name, params[name]]] : []));
    const url = `/${customerId}/reports/legacy/${reportId}/${userId}/json`;
    const rows = await dispatch(query<SheetRow[]>({ url, params: Object.fromEntries(given) }));
    const visible = savedColumns(filter);
    return (Array.isArray(rows) ? rows : []).map((row) =>
      visible ? pickBy(row, (_, column) => Boolean(visible[column])) : row,
    );
  };
