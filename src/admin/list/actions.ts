import { getGeneralCatchError } from '~/core/errors';
import { save } from '~/core/http/saves';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';
import type { BulkAction } from './types';
import type { ListFilters } from './useListFilters';

/** Something that changes records of a list, which is loaded again afterwards. */
export interface ListAction<Row> extends Omit<BulkAction<Row>, 'run'> {
  /** key of what to ask before */
  question?: string;
  /** also gets what the list is narrowed down to */
  run: (rows: Row[], filters: ListFilters) => AppThunk<Promise<unknown>>;
}

/** Runs an action, after its question if it has one. */
export const runAction =
  <Row>(
    { question, run }: Pick<ListAction<Row>, 'question' | 'run'>,
    rows: Row[],
    filters: ListFilters,
    reload: () => void,
  ): AppThunk =>
  (dispatch) => {
    const act = () => void dispatch(run(rows, filters)).then(reload, getGeneralCatchError);
    if (!question) return act();
    dispatch(translateAsync(question)).then((message) => dispatch(showAlert({ message, onConfirm: act })));
  };

/** How the records of a list are deleted: by one request with all their ids. */
export interface Deletion {
  /** key of what to ask before */
  question: string;
  /** address below the company's */
  path: string;
  /** parameter with the ids */
  param: string;
}

export const deletionOf = <Row>({ question, path, param }: Deletion, id: keyof Row): ListAction<Row> => ({
  label: 'vyx.admin.EditorDefaultList.DeleteSelected',
  icon: 'trash-alt',
  type: 'danger',
  testId: '__BtnDelete',
  question,
  run: (rows) => (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const ids = rows.map((row) => `${row[id]},`).join('');
    return dispatch(save({ url: `/${customerId}/${path}`, method: 'delete', params: { [param]: ids } }));
  },
});
