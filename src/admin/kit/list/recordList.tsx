import { useMemo } from 'react';
import type { Load } from '~/core/requests/defineLoad';
import { reloadData } from '~/core/requests/reload';
import { traceRemoved } from '~/core/requests/traceRemoved';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { EntityName } from '~/core/store/entityBodies';
import { type StoreState, useAppDispatch, useAppSelector } from '~/core/store/store';
import { type Translate, useTranslate } from '~/core/translation/translate';
import { selectUserPermissionIds } from '~/core/user/permissions';
import { useScreenLoads } from '../useScreenLoads';
import {
  type CellAction,
  type Deletion,
  deletionOf,
  type ListAction,
  recordName,
  runAction,
} from './actions';
import { askAbout } from './askAbout';
import { EditorDefaultList } from './EditorDefaultList';
import type { EditorListProps } from './types';
import { type ListFilters, useListFilters } from './useListFilters';

type Loaded<Name extends EntityName> = ReturnType<typeof selectResults<Name>>[number];

export interface RecordList<Name extends EntityName, Row extends object>
  extends Omit<EditorListProps<Row>, 'bulkActions' | 'genericAction' | 'deletePermanentlyAction'> {
  entity: Name;
  /** returns `undefined` while no parent of the records, such as a track, is chosen */
  load: (customerId: string, filters: ListFilters) => Load | undefined;
  /** selects some of the loaded records; all of them if left out */
  select?: (state: StoreState) => Loaded<Name>[];
  /** data to reload after a change, because it shows the records elsewhere */
  reload?: readonly EntityName[];
  /** makes a table row of a record, with its texts translated */
  read: (record: Loaded<Name>, t: Translate) => Row;
  /** ids of the parent records, such as the track of listed modules, if the address doesn't contain them */
  within?: ListFilters;
  /** makes the selected rows deletable */
  remove?: Deletion;
  /** further actions for the selected rows */
  actions?: ListAction<NoInfer<Row>>[];
  /** actions of icons in a row, by the column's name */
  cellActions?: Record<string, CellAction<NoInfer<Row>>>;
}

/**
 * Loads a list by its filters and returns the props of `EditorDefaultList`. Screens that add something to the
 * list use this hook; `recordList` makes all others.
 */
export function useRecordList<Name extends EntityName, Row extends object>(row: RecordList<Name, Row>) {
  const { entity, load, select, reload = [], read, within, remove, actions = [], cellActions, ...list } = row;
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  const filtering = useListFilters(row.command, within);
  const { filters } = filtering;
  const requested = load(customerId, filters);
  const loading = useScreenLoads(requested ? [{ entity, load: requested }] : []);
  const records = useAppSelector(select ?? ((state) => selectResults(state, entity)));
  const t = useTranslate();
  const rows = useMemo(() => records.map((record) => read(record, t)), [records, read, t]);

  /** Reloads the list, and after a change also the other places that show its records. */
  function loadAgain() {
    if (loading.status === 'loaded') for (const key of reload) dispatch(reloadData(key));
    return loading.loadAgain();
  }
  const idOf = (one: Row) => one[row.id];
  const traceOf = (deleted: Row[]) =>
    requested && traceRemoved(requested, (record: Loaded<Name>) => idOf(read(record, t)), deleted.map(idOf));
  const act = (action: CellAction<Row>, chosen: Row[]) =>
    dispatch(runAction(action.run(chosen, filters, traceOf), loadAgain));
  const permissions = useAppSelector(selectUserPermissionIds);
  const offered = actions.filter(({ right }) => !right || permissions.includes(right));
  if (remove) offered.unshift(deletionOf<Row>(remove, row.id));
  function actOnCell(_: unknown, cellRow: Row, column = '') {
    const action = cellActions?.[column];
    if (!action?.question) return action && act(action, [cellRow]);
    const meant = { count: 1, name: recordName(row, cellRow) };
    dispatch(askAbout(action.question, meant, () => act(action, [cellRow])));
  }

  return {
    ...list,
    ...filtering,
    ...loading,
    loadAgain,
    rows,
    bulkActions: offered.map((action) => ({ ...action, run: (chosen: Row[]) => act(action, chosen) })),
    ...(cellActions && { genericAction: actOnCell, deletePermanentlyAction: actOnCell }),
  };
}

/** Makes the screen of a list from its description. */
export function recordList<Name extends EntityName, Row extends object>(row: RecordList<Name, Row>) {
  // biome-ignore lint/correctness/noComponentHookFactories: each screen is made once, when its file arrives
  return function RecordListScreen() {
    return <EditorDefaultList<Row> {...useRecordList(row)} />;
  };
}
