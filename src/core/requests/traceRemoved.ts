import type { ListBody } from '../store/entityBodies';
import type { Load } from './defineLoad';
import { fetchBeside } from './fetchBeside';
import type { Trace } from './sendOnce';

/** Some services return their list in `result` instead of `results`. */
type Rows<Row> = ListBody<Row> & { result?: Row[] };

/**
 * Finds out whether a deletion succeeded although its response was lost: then `list` no longer contains the
 * deleted ids. `idOf` may return several ids for a row that contains further records.
 */
export const traceRemoved = <Row>(list: Load, idOf: (row: Row) => unknown, ids: unknown[]): Trace => ({
  name: `deletion from ${list.options().url}: ${ids}`,
  what: '',
  find: () => async (dispatch) => {
    const updates = await dispatch(fetchBeside([list]));
    const rows = updates.flatMap(({ payload }) => {
      const { results, result } = payload as Rows<Row>;
      return result ?? results ?? [];
    });
    const left = rows.flatMap((row) => idOf(row)).map(String);
    return ids.some((id) => left.includes(String(id))) ? undefined : {};
  },
});
