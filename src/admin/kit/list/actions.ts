import type { RequestConfig } from '~/core/http/httpClients';
import { logFailure } from '~/core/log';
import { save, tellSaved } from '~/core/requests/saves';
import type { Trace } from '~/core/requests/sendOnce';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import type { PermissionId } from '~/data/permissionEditorCommands';
import { rowName } from '~/shell/ui/table/rowName';
import { saveAll } from '../saveAll';
import type { BulkAction, EditorListProps } from './types';
import type { ListFilters } from './useListFilters';

/**
 * Makes the check that follows a delete request whose response was lost: whether the rows are gone from the
 * service's list.
 */
export type TraceOf<Row> = (rows: Row[]) => Trace | undefined;

/** An action on records of a list. The list reloads afterwards. */
export interface ListAction<Row> extends Omit<BulkAction<Row>, 'run'> {
  /**
   * `filters` are the list's current filters; `traceOf` checks whether a delete request without a response
   * has succeeded
   */
  run: (rows: Row[], filters: ListFilters, traceOf?: TraceOf<Row>) => AppThunk<Promise<unknown>>;
  /** permission needed for the action, beside the right to open the list */
  right?: PermissionId;
}

/** The action of an icon in a row. Without a `question` the action runs at once. */
export type CellAction<Row> = Pick<ListAction<Row>, 'run' | 'question'>;

/** Runs an action and reloads the list, also after a failure, since some records may have been changed. */
export const runAction =
  (action: AppThunk<Promise<unknown>>, reload: () => void): AppThunk =>
  (dispatch) =>
    void dispatch(action).catch(logFailure).then(reload);

export const recordName = <Row extends object>(
  { columns, id, name }: Pick<EditorListProps<Row>, 'columns' | 'id' | 'name'>,
  row: Row,
) => rowName(row, { columns, keyField: id, nameField: name });

/** Whether a certificate's renewal depends on a track or module. */
export const isInRenewal = (row: object) =>
  'recertificacaoUso' in row && String(row.recertificacaoUso) === 'true';

/** How a list deletes its selected records: all in one request, or each in its own. */
export type Deletion = {
  /** translation key of the question asked before deleting */
  question: string;
  /** translation key of a text about what people may lose */
  loss?: string;
} & (
  | {
      /** service address, without the company's id */
      path: string;
      /** name of the query parameter that holds the records' ids */
      param: string;
    }
  | {
      /** service address of a single record, without the company's id */
      pathOf: (id: unknown, record: object) => string;
    }
);

/** Deletes records by one request each, and shows a single notice at the end. */
export const deleteEach =
  <Row>(
    rows: Row[],
    requestFor: (row: Row) => Pick<RequestConfig, 'url' | 'params'>,
    traceOf?: TraceOf<Row>,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const removals = rows.map((row) =>
      save(
        { ...requestFor(row), method: 'delete' },
        { silent: true, isRemoval: true, trace: traceOf?.([row]) },
      ),
    );
    await dispatch(saveAll(removals));
    await dispatch(tellSaved());
  };

export const DELETE_BUTTON = {
  label: 'vyx.admin.EditorDefaultList.DeleteSelected',
  icon: 'trash-alt',
  look: 'danger',
  testId: '__BtnDelete',
} as const;

export const deletionOf = <Row>(
  row: Deletion,
  id: keyof Row,
): ListAction<Row> & Pick<Deletion, 'question'> => ({
  ...DELETE_BUTTON,
  question: row.question,
  loss: row.loss,
  run: (rows, _, traceOf) => (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    if ('pathOf' in row) {
      const { pathOf } = row;
      const requestFor = (record: Row) => ({
        url: `/${customerId}/${pathOf(record[id], record as object)}`,
      });
      return dispatch(deleteEach(rows, requestFor, traceOf));
    }
    const params = { [row.param]: rows.map((record) => `${record[id]},`).join('') };
    const request = { url: `/${customerId}/${row.path}`, method: 'delete', params } as const;
    return dispatch(save(request, { trace: traceOf?.(rows) }));
  },
});
