import { saveRecord, tellSaved } from '~/core/http/saves';
import { addNotificationError } from '~/core/notices';
import { type Reloadable, reloadData } from '~/core/reload';
import { selectIdentity } from '~/core/store/auth';
import type { AppStore, AppThunk, StoreState } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import type { KeepValues } from '../form/useFormSave';
import { saveAll } from '../saveAll';
import { askFirst } from './askFirst';
import type { Once } from './once';

/** What a save knows beside the form's values. */
export interface SaveContext extends ReturnType<typeof selectIdentity> {
  state: StoreState;
  /** the form was opened for a new record, which may have its id by now */
  isNew: boolean;
  /** an earlier save has got through in part, so what was loaded is perhaps no longer what is stored */
  isPartlySaved?: boolean;
  /** for what must not be done again when the save is repeated after a failure, such as creating further records */
  once: Once;
  /** what the address named when the form opened */
  address: Record<string, string>;
  /** the offers that were taken up */
  accepted: string[];
}

export interface RecordSave<Values> {
  /** the records' address below the company's */
  path: string | ((values: Values, context: SaveContext) => string);
  /** field with the record's id; a record without one is created */
  id: keyof Values & string;
  /** what is sent of the form's values; all of them without it */
  send?: (values: Values, context: SaveContext) => object;
  /** sends a record that does not travel as the others do */
  store?: (
    record: object & { customerId: string },
    values: Values,
    context: SaveContext,
  ) => AppThunk<Promise<unknown>> | undefined;
  /** what the form goes on with once the record is saved, such as no password: the same one would be refused */
  spent?: Partial<Values>;
  /** key of what keeps the values from being saved, where no single field can tell */
  check?: (values: Values, context: SaveContext) => string | undefined;
  /** key of what to ask before the values are saved */
  question?: (values: Values, context: SaveContext) => string | undefined;
  /** keys of what to ask before a save that takes place either way */
  offers?: (values: Values, context: SaveContext) => string[];
  /** a save that the record's own waits for; silent as well */
  before?: (values: Values, context: SaveContext) => AppThunk<Promise<unknown>>;
  /** saves that go with the record's own, all at once, as soon as it has an id; silent, since one notice tells of all */
  also?: (values: Values, context: SaveContext) => AppThunk<Promise<unknown>>[];
  /** what the page beneath shows of it */
  reload?: Reloadable[];
}

type SavedForm = Pick<SaveContext, 'isNew' | 'isPartlySaved' | 'once' | 'address' | 'accepted'>;

const contextOf = (state: StoreState, form: SavedForm): SaveContext => ({
  ...selectIdentity(state),
  ...form,
  state,
});

/** The id that the service has given a new record. */
function newId(answer: unknown, field: string): unknown {
  const { result, ...body } = (answer ?? {}) as Record<string, unknown>;
  return body[field] ?? (result as Record<string, unknown> | undefined)?.[field];
}

/** Whether nothing speaks against a save: no rule, and nobody who was asked. */
export async function mayBeginSave<Values>(
  row: RecordSave<Values>,
  values: Values,
  form: SavedForm,
  store: AppStore,
): Promise<boolean> {
  const context = contextOf(store.getState(), form);
  const wrong = row.check?.(values, context);
  if (wrong) {
    store.dispatch(addNotificationError(await store.dispatch(translateAsync(wrong))));
    return false;
  }
  const question = row.question?.(values, context);
  if (question && !(await askFirst(store, question))) return false;
  form.accepted = [];
  for (const offer of row.offers?.(values, context) ?? []) {
    if (await askFirst(store, offer)) form.accepted.push(offer);
  }
  return true;
}

/** Somebody else may have deleted the record meanwhile. */
const NOTICES = { silent: true, goneKey: 'vyx.admin.recordEditor.NotFound' };

/** The save cycle of every editor. A new record keeps its id when something after it fails. */
export const saveRecordOf =
  <Values>(
    row: RecordSave<Values>,
    values: Values,
    keep: KeepValues<Values>,
    form: SavedForm,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const context = contextOf(getState(), form);
    const { path, id, send = () => values as object, before, also, reload = [] } = row;
    const { customerId } = context;
    const url = `/${customerId}/${typeof path === 'string' ? path : path(values, context)}`;
    const record = { ...send(values, context), customerId };
    if (before) await dispatch(before(values, context));
    const answer = await dispatch(
      row.store?.(record, values, context) ?? saveRecord(url, values[id] as number, record, NOTICES),
    );
    const given = values[id] ? {} : ({ [id]: newId(answer, id) } as Partial<Values>);
    keep({ ...row.spent, ...given });
    try {
      if (also) await dispatch(saveAll(also({ ...values, ...given }, context)));
    } catch (error) {
      form.isPartlySaved = true;
      throw error;
    } finally {
      // The record is another one by now, whatever became of the rest.
      for (const key of reload) dispatch(reloadData(key));
    }
    await dispatch(tellSaved());
  };
