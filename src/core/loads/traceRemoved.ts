import type { Trace } from '../http/sendOnce';
import type { ListBody } from '../store/entityBodies';
import { askBeside } from './askBeside';
import type { Load } from './defineLoad';

/**
 * Finds out whether a deletion succeeded although its response was lost: then `list` no longer contains the
 * deleted rows.
 */
export const traceRemoved = <Row>(list: Load, idOf: (row: Row) => unknown, ids: unknown[]): Trace => ({
  name: `deletion from ${list.options().name}: ${ids}`,
  what: '',
  find: () => async (dispatch) => {
    const updates = await dispatch(askBeside([list]));
    const rows = updates.flatMap(({ payload }) => (payload as ListBody<Row>).results ?? []);
    const isLeft = rows.some((row) => ids.map(String).includes(String(idOf(row))));
    return isLeft ? undefined : {};
  },
});
