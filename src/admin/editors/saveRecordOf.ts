import { findAdded } from '~/core/http/findAdded';
import { type SaveNotices, save, saveRecord, tellSaved } from '~/core/http/saves';
import type { Trace } from '~/core/http/sendOnce';
import type { Load } from '~/core/loads/defineLoad';
import { addNotificationError } from '~/core/notices';
import { type Reloadable, reloadData } from '~/core/reload';
import { selectIdentity } from '~/core/store/auth';
import { entitiesReducer, type setEntity } from '~/core/store/entities';
import type { AppStore, AppThunk, StoreState } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { NOT_FOUND } from '../changeStored';
import { isSame } from '../form/isSame';
import type { KeepValues } from '../form/useFormSave';
import { saveAll } from '../saveAll';
import { askFirst } from './askFirst';
import { createOnce, type Once } from './once';

/** What a form remembers for as long as it is open. */
export interface OpenRecord {
  /** unlike that of any other form */
  name: string;
  /** the form was opened for a new record, which may have its id by now */
  isNew: boolean;
  /** the values of the last try to save them */
  tried?: object;
  /** what the form took over before that try; once it has taken over something newer, that has all that came of it */
  found?: object;
  /** what was sent of them, until that is answered */
  sent?: object;
  /** the stored record with its parts, as it was found before the last save */
  newest?: ReturnType<typeof setEntity>[];
  /** for what must not be done again when the save is repeated after a failure, such as creating further records */
  once: Once;
  /** what the address named when the form opened */
  address: Record<string, string>;
  /** the offers that were taken up */
  accepted: string[];
}

let opened = 0;

export const openRecord = (own: Pick<OpenRecord, 'isNew' | 'address'>): OpenRecord => {
  opened += 1;
  return { ...own, name: `record ${opened}`, once: createOnce(), accepted: [] };
};

/** What a save knows beside the form's values. */
export interface SaveContext extends ReturnType<typeof selectIdentity>, OpenRecord {
  /** with the record and its parts as they are stored by now */
  state: StoreState;
}

export interface RecordSave<Values> {
  /** the records' address below the company's */
  path: string | ((values: Values, context: SaveContext) => string);
  /** field with the record's id; a record without one is created. Where there is only one, it needs none. */
  id?: keyof Values & string;
  /** what is sent of the form's values; all of them without it. A list goes out as it is. */
  send?: (values: Values, context: SaveContext) => object;
  /** sends a record that does not travel as the others do, with notices as the others have them */
  store?: (
    record: object & { customerId: string },
    values: Values,
    context: SaveContext,
    notices: SaveNotices,
  ) => AppThunk<Promise<unknown>> | undefined;
  /**
   * How to find a new record again when the answer to its creation was lost: by this field of what was sent, in a list.
   * Where there can be only one, any new one is it.
   */
  findNew?: {
    by?: string;
    list: (customerId: string, values: Values) => Load;
    idInList?: string;
    /** The service refuses a second one. After any other refusal, a record of the same name is another one. */
    isUnique?: boolean;
  };
  /** The same for a change that the service takes only once; nothing for one that may as well be sent again. */
  findChange?: (customerId: string, values: Values) => Pick<Trace, 'before' | 'find'> | undefined;
  /** what the form goes on with once the record is saved, such as no password: the same one would be refused */
  spent?: Partial<NoInfer<Values>>;
  /**
   * Loads what a save reads beside the record and its parts, where the values decide what that is: others may have changed
   * them, too.
   */
  prepare?: (values: Values, context: SaveContext) => AppThunk<Promise<unknown>> | undefined;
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
  /** key of the notice after a save, where the usual one does not say it */
  successKey?: string;
  /** what the page beneath shows of it */
  reload?: Reloadable[];
}

/** The store's state with what was found before the save; the screens go on with what they have shown. */
export const stateNow = (state: StoreState, { newest = [] }: OpenRecord): StoreState => ({
  ...state,
  entities: newest.reduce(entitiesReducer, state.entities),
});

const contextOf = (state: StoreState, open: OpenRecord): SaveContext => ({
  ...selectIdentity(state),
  ...open,
  state: stateNow(state, open),
});

/** The id that the service has given a new record. */
function newId(answer: unknown, field: string): unknown {
  const { result, ...body } = (answer ?? {}) as Record<string, unknown>;
  return body[field] ?? (result as Record<string, unknown> | undefined)?.[field];
}

/** How to find a new record in the list that holds it by then. */
function findCreated<Values>(
  { id, findNew }: RecordSave<Values>,
  values: Values,
  sent: object,
  context: SaveContext,
) {
  if (!id || !findNew) return;
  const { by, list, idInList, isUnique } = findNew;
  const isIt = (stored: Record<string, unknown>) => !by || isSame(stored[by], sent[by as keyof typeof sent]);
  return { isUnique, ...findAdded({ list: list(context.customerId, values).options(), id, idInList, isIt }) };
}

/** Keeps a new record from being created a second time, and a change from being sent again that can't be made twice. */
function traceOf<Values>(row: RecordSave<Values>, values: Values, sent: object, context: SaveContext) {
  const own = { name: context.name, what: '' };
  if (row.id && !values[row.id]) {
    const trace = findCreated(row, values, sent, context);
    return trace && { ...own, ...trace };
  }
  const trace = row.findChange?.(context.customerId, values);
  return trace && { ...own, isUnique: true, ...trace };
}

/**
 * Whether a save may begin: no rule forbids it, and people have agreed where they were asked. Tells whether they were
 * asked, which takes time.
 */
export async function mayBeginSave<Values>(
  row: RecordSave<Values>,
  values: Values,
  open: OpenRecord,
  store: AppStore,
): Promise<boolean | 'asked'> {
  const prepare = row.prepare?.(values, contextOf(store.getState(), open));
  if (prepare) await store.dispatch(prepare);
  const context = contextOf(store.getState(), open);
  const wrong = row.check?.(values, context);
  if (wrong) {
    store.dispatch(addNotificationError(await store.dispatch(translateAsync(wrong))));
    return false;
  }
  const question = row.question?.(values, context);
  if (question && !(await askFirst(store, question))) return false;
  open.accepted = [];
  const offers = row.offers?.(values, context) ?? [];
  for (const offer of offers) {
    if (await askFirst(store, offer)) open.accepted.push(offer);
  }
  return question || offers.length > 0 ? 'asked' : true;
}

/** The save cycle of every editor. A new record keeps its id when something after it fails. */
export const saveRecordOf =
  <Values>(
    row: RecordSave<Values>,
    values: Values,
    keep: KeepValues<Values>,
    open: OpenRecord,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const context = contextOf(getState(), open);
    const { path, id, send = () => values as object, before, also, reload = [] } = row;
    const { customerId } = context;
    const url = `/${customerId}/${typeof path === 'string' ? path : path(values, context)}`;
    const sent = send(values, context);
    const record = Array.isArray(sent) ? sent : { ...sent, customerId };
    if (before) await dispatch(before(values, context));
    const trace = traceOf(row, values, sent, context);
    Object.assign(open, { tried: values, sent });
    const notices = { silent: true, goneKey: NOT_FOUND, trace };
    const answer = await dispatch(
      row.store?.({ ...record, customerId }, values, context, notices) ??
        (id
          ? saveRecord(url, values[id] as number, record, notices)
          : save({ url, method: 'put', data: record }, notices)),
    );
    open.sent = undefined;
    const given = id && !values[id] ? ({ [id]: newId(answer, id) } as Partial<Values>) : {};
    keep({ ...row.spent, ...given });
    try {
      if (also) await dispatch(saveAll(also({ ...values, ...given }, context)));
    } finally {
      // The record is another one by now, whatever became of the rest.
      for (const key of reload) dispatch(reloadData(key));
    }
    await dispatch(tellSaved(row.successKey));
  };
