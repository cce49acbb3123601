import { getGeneralCatchError } from '~/core/http/errors';
import { save, tellSaved } from '~/core/http/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { PermissionId } from '~/data/permissionEditorCommands';
import { rowName } from '~/shell/ui/table/rowName';
import { saveAll } from '../saveAll';
import type { BulkAction, EditorListProps } from './types';
import type { ListFilters } from './useListFilters';

/** An action on records of a list. The list reloads afterwards. */
export interface ListAction<Row> extends Omit<BulkAction<Row>, 'run'> {
  /** `filters` are those that the list is narrowed down by */
  run: (rows: Row[], filters: ListFilters) => AppThunk<Promise<unknown>>;
  /** permission needed for the action, beside the right to open the list */
  right?: PermissionId;
}

/** The action of an icon in a row. Without a `question` the action runs at once. */
export type CellAction<Row> = Pick<ListAction<Row>, 'run' | 'question'>;

/** Runs an action and reloads the list, also after a failure, since some records may have been changed. */
export const runAction =
  <Row>(
    { run }: Pick<ListAction<Row>, 'run'>,
    rows: Row[],
    filters: ListFilters,
    reload: () => void,
  ): AppThunk =>
  (dispatch) =>
    void dispatch(run(rows, filters)).catch(getGeneralCatchError).then(reload);

export const recordName = <Row extends object>(
  { columns, id, name }: Pick<EditorListProps<Row>, 'columns' | 'id' | 'name'>,
  row: Row,
) => rowName(row, { columns, keyField: id, nameField: name });

/** Whether a certificate's renewal depends on a track or module. */
export const isInRenewal = (row: object) =>
  'recertificacaoUso' in row && String(row.recertificacaoUso) === 'true';

/** How a list deletes its selected records: all in one request, or each in its own. */
export type Deletion = {
  /** key of the question asked before deleting */
  question: string;
} & (
  | {
      /** service address, without the company's id */
      path: string;
      /** query parameter for the ids */
      param: string;
    }
  | {
      /** service address of a single record, without the company's id */
      pathOf: (id: unknown, record: object) => string;
    }
);

/** Sends one request for each record, and shows a single notice at the end. */
const deleteEach =
  (urls: string[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const removals = urls.map((url) => save({ url, method: 'delete' }, { silent: true, isRemoval: true }));
    await dispatch(saveAll(removals));
    await dispatch(tellSaved());
  };

export const DELETE_BUTTON = {
  label: 'vyx.admin.EditorDefaultList.DeleteSelected',
  icon: 'trash-alt',
  type: 'danger',
  testId: '__BtnDelete',
} as const;

export const deletionOf = <Row>(
  row: Deletion,
  id: keyof Row,
): ListAction<Row> & Pick<Deletion, 'question'> => ({
  ...DELETE_BUTTON,
  question: row.question,
  run: (rows) => (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    if ('pathOf' in row) {
      const urls = rows.map((record) => `/${customerId}/${row.pathOf(record[id], record as object)}`);
      return dispatch(deleteEach(urls));
    }
    const params = { [row.param]: rows.map((record) => `${record[id]},`).join('') };
    return dispatch(save({ url: `/${customerId}/${row.path}`, method: 'delete', params }));
  },
});
