import type { FieldValues } from 'react-hook-form';
import { useStore } from 'react-redux';
import { useLocation, useNavigate } from 'react-router';
import { getQuerystringByKey } from '~/core/addresses';
import type { selectResult } from '~/core/store/entities';
import { type StoreState, useAppDispatch } from '~/core/store/store';
import type { EditorCommand } from '~/data/editorCommands';
import type { EntityName } from '~/data/entityNames';
import { Spinner } from '~/shell/ui/Spinner';
import { editorQuery, querystringToFilter } from '~/shell/useEditorRoute';
import { FormEngine, type FormLayout } from '../form/FormEngine';
import { useEditorHost } from '../host/editorHost';
import { LoadFailed } from '../LoadFailed';
import { type RecordSave, saveRecordOf } from './saveRecordOf';
import { type LoadRecord, useRecord } from './useRecord';

type Stored<Name extends EntityName> = NonNullable<ReturnType<typeof selectResult<Name>>>;

interface RecordEditor<Name extends EntityName, Values extends FieldValues, Tab extends string>
  extends RecordSave<Values>,
    FormLayout<NoInfer<Values>, Tab> {
  /** where the stored record is kept while its editor is open, and the load that puts it there */
  entity: Name;
  load: LoadRecord;
  /** parameter of the address with the id; without it there the record is a new one */
  param: string;
  /** the form's values of a stored record; what its load has brought beside it is in the store */
  read: (record: Stored<Name>, state: StoreState) => Values;
  /** what a new record begins with, perhaps with records that the address names */
  start:
    | Partial<NoInfer<Values>>
    | ((address: Record<string, string>, state: StoreState) => Partial<NoInfer<Values>>);
  /** the screen that shows the saved record, for editors that stay open; without it a save leads back */
  opens?: EditorCommand;
}

/** Where a save leads: to the screen that the address asks for, to the record's own, or back to where it was opened. */
function useExit(row: { id: string; param: string; opens?: EditorCommand }) {
  const { goBack } = useEditorHost();
  const { pathname, search } = useLocation();
  const navigate = useNavigate();
  return (values: FieldValues) => {
    const { redirect, origin, ...ids } = querystringToFilter(search);
    const command = redirect ?? row.opens;
    if (!command) return goBack();
    // In the place of the form, which has done its work: Back must not lead into it.
    navigate(pathname + editorQuery(command, { ...ids, [row.param]: values[row.id] }), { replace: true });
  };
}

/** An editor said once, as a row of data; gives its screen. */
export function recordEditor<Name extends EntityName, Values extends FieldValues, Tab extends string = never>(
  row: RecordEditor<Name, Values, Tab>,
) {
  // biome-ignore lint/correctness/noComponentHookFactories: each screen is made once, when its file arrives
  return function RecordEditorScreen() {
    const dispatch = useAppDispatch();
    const store = useStore<StoreState>();
    const location = useLocation();
    const id = getQuerystringByKey(location, row.param);
    const stored = useRecord(row.entity, row.load, id);
    const leave = useExit(row);

    if (stored.status === 'loading') return <Spinner />;
    if (stored.status === 'failed') return <LoadFailed onRetry={stored.askAgain} />;
    const { read, start, form, elements, tabs, useTabs } = row;
    const state = store.getState();
    const begin = () =>
      typeof start === 'function' ? start(querystringToFilter(location.search), state) : start;
    const initialValues = stored.record ? read(stored.record, state) : begin();
    return (
      <FormEngine<Values, Tab>
        key={id}
        {...{ form, elements, tabs, useTabs, initialValues }}
        onSubmit={(values, keep) => dispatch(saveRecordOf(row, values, keep))}
        onSaved={leave}
      />
    );
  };
}
