import type { AppThunk } from '../store/store';
import { isPassing } from './apiError';
import { apiRequest, type RequestConfig } from './httpClients';
import type { Trace } from './sendOnce';

type Row = Record<string, unknown>;

/** A list that can hold only one record is that record; and some whole lists have the name of one. */
interface Rows {
  results?: Row[];
  result?: Row | Row[];
}

interface Addition {
  /** the service's list that will hold it */
  list: Pick<RequestConfig, 'url' | 'params'>;
  /** field with the id of its rows */
  id: string;
  /** what the list calls that field, where it has another name there */
  idInList?: string;
  /** whether a row can be it; any new one without this */
  isIt?: (row: Row) => boolean;
  /** how many come at once */
  count?: number;
  /** field in which rows hold further ones, such as the answers to a comment */
  within?: string;
  /** ids of those that the screen shows, which saves a request before sending */
  shown?: unknown[];
}

/** Finds what a request has added to a list: rows that were not there before. */
export function findAdded({
  list,
  id,
  idInList = id,
  isIt = () => true,
  count = 1,
  within,
  shown,
}: Addition) {
  const withFurther = (rows: Row[] = []): Row[] =>
    within ? rows.flatMap((row) => [row, ...withFurther(row[within] as Row[])]) : rows;
  const idsNow = (): AppThunk<Promise<unknown[]>> => async (_, getState) => {
    const { data } = await apiRequest<Rows | Row[]>({ url: list.url, params: list.params }, getState);
    const rows = Array.isArray(data) ? data : (data.results ?? data.result ?? []);
    return withFurther([rows].flat())
      .filter(isIt)
      .map((row) => row[idInList]);
  };
  return {
    /** undefined for people who may not see the list: they can add to it all the same */
    before: () => async (dispatch) =>
      shown ??
      dispatch(idsNow()).catch((error) => {
        if (isPassing(error)) throw error;
        return undefined;
      }),
    find: (before) => async (dispatch) => {
      if (!before) return;
      const added = (await dispatch(idsNow())).filter((one) => !before.includes(one));
      return added.length < count ? undefined : { [id]: added[0] };
    },
  } satisfies Pick<Trace<Row, unknown[] | undefined>, 'before' | 'find'>;
}

/** The trace of such a request; `what` tells it from others that add to the same list. */
export const traceAdded = (addition: Addition, what: object): Trace => ({
  name: `new ${addition.id}`,
  what: JSON.stringify(what),
  ...findAdded(addition),
});
