import { getGeneralCatchError } from '~/core/errors';
import { save, tellSaved } from '~/core/http/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { PermissionId } from '~/data/permissionEditorCommands';
import { rowName } from '~/shell/ui/table/rowName';
import { saveAll } from '../saveAll';
import type { BulkAction, EditorListProps } from './types';
import type { ListFilters } from './useListFilters';

/** Something that changes records of a list, which is loaded again afterwards. */
export interface ListAction<Row> extends Omit<BulkAction<Row>, 'run'> {
  /** also gets what the list is narrowed down to */
  run: (rows: Row[], filters: ListFilters) => AppThunk<Promise<unknown>>;
  /** the permission that it takes beside the right to open the list */
  right?: PermissionId;
}

/** What an icon does with its row: at once, unless it has a question. */
export type CellAction<Row> = Pick<ListAction<Row>, 'run' | 'question'>;

/** Runs an action and brings its list up to date, also after a failure: some of it may be done. */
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

/** Whether the renewal of a certificate counts on what people have done in a track or module. */
export const isInRenewal = (row: object) =>
  'recertificacaoUso' in row && String(row.recertificacaoUso) === 'true';

/** How the records of a list are deleted. */
export type Deletion = {
  /** key of what to ask before */
  question: string;
} & (
  | {
      /** address below the company's */
      path: string;
      /** parameter with the ids of all of them */
      param: string;
    }
  | {
      /** the same of a single record, for services that take one at a time */
      pathOf: (id: unknown, record: object) => string;
    }
);

/** Each by a request of its own; one notice tells that all are gone. */
const deleteEach =
  (urls: string[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const removals = urls.map((url) => save({ url, method: 'delete' }, { silent: true, isRemoval: true }));
    await dispatch(saveAll(removals));
    await dispatch(tellSaved());
  };

/** The button that deletes the selected rows. */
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
