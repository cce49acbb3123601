import { useMemo } from 'react';
import { getGeneralCatchError } from '~/core/errors';
import type { RequestConfig } from '~/core/http/httpClients';
import { save } from '~/core/http/saves';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { showAlert } from '~/core/store/ui';
import { translateAsync } from '~/core/translation/translate';
import type { EntityName } from '~/data/entityNames';
import { useLoad } from '../useLoad';
import { EditorDefaultList } from './EditorDefaultList';
import type { BulkAction, EditorListProps } from './types';
import { type ListFilters, useListFilters } from './useListFilters';

type Loaded<Name extends EntityName> = ReturnType<typeof selectResults<Name>>[number];

interface RecordList<Name extends EntityName, Row extends object> extends EditorListProps<Row> {
  entity: Name;
  load: (customerId: string, filters: ListFilters) => AppThunk<Promise<void>>;
  /** what the list shows of a record */
  read: (record: Loaded<Name>) => Row;
  remove?: {
    /** key of what to ask before */
    question: string;
    /** the request that deletes these, below the company's address */
    request: (rows: NoInfer<Row>[]) => RequestConfig;
    /** key of the button, when it says more than that they are deleted */
    label?: string;
  };
}

/** Ids as the service takes several at once. */
export const idList = <Row extends object>(rows: Row[], id: keyof Row) =>
  rows.map((row) => `${row[id]},`).join('');

const removeRows =
  (question: string, request: RequestConfig, reload: () => void): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const url = `/${customerId}/${request.url}`;
    const remove = () =>
      dispatch(save({ method: 'delete', ...request, url })).then(reload, getGeneralCatchError);
    dispatch(showAlert({ message: await dispatch(translateAsync(question)), onConfirm: remove }));
  };

/** A list said once, as a row of data; gives its screen. */
export function recordList<Name extends EntityName, Row extends object>(row: RecordList<Name, Row>) {
  const { entity, load, read, remove, bulkActions = [], ...list } = row;

  // biome-ignore lint/correctness/noComponentHookFactories: each screen is made once, when its file arrives
  return function RecordListScreen() {
    const dispatch = useAppDispatch();
    const { customerId } = useAppSelector(selectIdentity);
    const filtering = useListFilters(row.command);
    const { filters } = filtering;
    const loading = useLoad(
      entity,
      useMemo(() => () => load(customerId, filters), [customerId, filters]),
    );
    const records = useAppSelector((state) => selectResults(state, entity));
    const rows = useMemo(() => records.map(read), [records]);

    const removal: BulkAction<Row> | undefined = remove && {
      label: remove.label ?? 'vyx.admin.EditorDefaultList.DeleteSelected',
      icon: 'trash-alt',
      type: 'danger',
      testId: '__BtnDelete',
      run: (chosen) => dispatch(removeRows(remove.question, remove.request(chosen), loading.askAgain)),
    };
    return (
      <EditorDefaultList<Row>
        {...list}
        {...filtering}
        {...loading}
        rows={rows}
        bulkActions={[...(removal ? [removal] : []), ...bulkActions]}
      />
    );
  };
}
