import { isPassing } from '../http/apiError';
import { apiRequest, type RequestConfig } from '../http/httpClients';
import type { AppThunk } from '../store/store';
import type { Trace } from './sendOnce';

type Row = Record<string, unknown>;

/**
 * A list with a single record may arrive as that record, and some services put a whole list into `result`.
 */
interface Rows {
  results?: Row[];
  result?: Row | Row[];
}

interface Addition {
  /** list in the service to which the request adds a row */
  list: Pick<RequestConfig, 'url' | 'params'>;
  /** name of the id field in the request's response */
  id: string;
  /** name of the id field in the list's rows, if it differs from `id` */
  idInList?: string;
  /** whether a row of the list may be the one that this request has added; by default, any new row */
  isIt?: (row: Row) => boolean;
  /** how many rows one request adds */
  count?: number;
  /** field in which rows hold further rows, such as the replies to a comment */
  within?: string;
  /** ids of the rows on the screen; if they are given, the list need not be read before sending */
  shown?: unknown[];
}

/** Finds the rows that a request has added to a list by comparing ids before and after. */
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
    const rows = Array.isArray(data) ? data : (data.result ?? data.results ?? []);
    return withFurther([rows].flat())
      .filter(isIt)
      .map((row) => row[idInList]);
  };
  return {
    /**
     * ids of the list's rows before the request is sent; undefined for people who may add to the list but not
     * read it
     */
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

/**
 * Finds out whether a save with a lost response has added its record to a list, so that nothing is added
 * twice.
 */
export const traceAdded = (addition: Addition, what: object): Trace => ({
  name: `new ${addition.id}`,
  what: JSON.stringify(what),
  ...findAdded(addition),
});
