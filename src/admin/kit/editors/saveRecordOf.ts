import { addNotificationError } from '~/core/notifications/notices';
import type { Load } from '~/core/requests/defineLoad';
import { findAdded } from '~/core/requests/findAdded';
import { reloadData } from '~/core/requests/reload';
import { type SaveNotices, save, saveRecord, tellSaved } from '~/core/requests/saves';
import type { Trace } from '~/core/requests/sendOnce';
import { selectIdentity } from '~/core/store/auth';
import { entitiesReducer, type setEntity } from '~/core/store/entities';
import type { EntityName } from '~/core/store/entityBodies';
import type { AppStore, AppThunk, StoreState } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import { NOT_FOUND } from '../changeStored';
import { isSame } from '../form/isSame';
import type { KeepValues } from '../form/useFormSave';
import { saveAll } from '../saveAll';
import { askAboutLoss, askFirst, type Message } from './askFirst';
import { createOnce, type Once } from './once';

/** The state of an open form between its saves. */
export interface OpenRecord {
  /** unique name of the open form */
  name: string;
  /** true if the form was opened for a new record, even after the record was saved */
  isNew: boolean;
  /** the form's values in the last attempt to save */
  tried?: object;
  /** the stored values, as loaded just before the last attempt to save */
  found?: object;
  /** the request body of the last attempt, until the service has responded */
  sent?: object;
  /** the stored record and its parts, as loaded before the last save */
  newest?: ReturnType<typeof setEntity>[];
  /** runs requests that a repeated save must not repeat, such as creating further records */
  once: Once;
  /** the parameters of the address when the form was opened */
  address: Record<string, string>;
  /** translation keys of the optional questions before a save that people have answered with yes */
  accepted: string[];
}

let opened = 0;

export const openRecord = (own: Pick<OpenRecord, 'isNew' | 'address'>): OpenRecord => {
  opened += 1;
  return { ...own, name: `record ${opened}`, once: createOnce(), accepted: [] };
};

export interface SaveContext extends ReturnType<typeof selectIdentity>, OpenRecord {
  /** the store's state with the newest version of the record and its parts */
  state: StoreState;
}

export interface RecordSave<Values> {
  /** address of the service for these records, without the company's id, such as "skills" */
  path: string | ((values: Values, context: SaveContext) => string);
  /**
   * field with the record's id; a record without an id is created. Missing if a company has only one such
   * record.
   */
  id?: keyof Values & string;
  /** returns the request body; by default, all of the form's values. An array is sent unchanged. */
  send?: (values: Values, context: SaveContext) => object;
  /**
   * sends the record if the service needs another request than usual; must pass `notices`, its last
   * parameter, to that request
   */
  store?: (
    record: object & { customerId: string },
    values: Values,
    context: SaveContext,
    notices: SaveNotices,
  ) => AppThunk<Promise<unknown>> | undefined;
  /**
   * How to find a new record in a list after the response to its creation was lost: by the field `by`.
   * Without `by`, any added record counts.
   */
  findNew?: {
    by?: string;
    list: (customerId: string, values: Values) => Load;
    idInList?: string;
    /** true if the service refuses duplicates: a refusal may then mean that an earlier attempt was stored */
    isUnique?: boolean;
  };
  /**
   * How to find out whether a change was stored after its response was lost; undefined if the change can
   * safely be sent again.
   */
  findChange?: (customerId: string, values: Values) => Pick<Trace, 'before' | 'find'> | undefined;
  /**
   * values that replace the form's own after a save, such as an empty password, since the service refuses the
   * same password a second time
   */
  spent?: Partial<NoInfer<Values>>;
  /** loads further records that are needed for checking and saving the form's values */
  prepare?: (values: Values, context: SaveContext) => AppThunk<Promise<unknown>> | undefined;
  /** returns the translation key of an error that concerns several fields; the record is then not saved */
  check?: (values: Values, context: SaveContext) => string | undefined;
  /** returns a question that people must answer with yes before the save */
  question?: (values: Values, context: SaveContext) => Message | undefined;
  /** returns what people would lose by the save; one question names it all */
  losses?: (values: Values, context: SaveContext) => Message[];
  /**
   * returns translation keys of yes-or-no questions that people answer before the save; after a no, the
   * record is saved as well
   */
  offers?: (values: Values, context: SaveContext) => string[];
  /** a request to finish before the record is saved; must show no notice */
  before?: (values: Values, context: SaveContext) => AppThunk<Promise<unknown>>;
  /**
   * requests to send at once after the record was saved and has an id; must show no notices, since one notice
   * covers all
   */
  also?: (values: Values, context: SaveContext) => AppThunk<Promise<unknown>>[];
  /** translation key of the notice after a save, if the usual text does not fit */
  successKey?: string;
  /** data to load again after a save, for the page from which the editor was opened */
  reload?: readonly EntityName[];
}

/**
 * The store's state, but with the record as loaded last. The store itself keeps an older version, which the
 * open screens show.
 */
export const stateNow = (state: StoreState, { newest = [] }: OpenRecord): StoreState => ({
  ...state,
  entities: newest.reduce(entitiesReducer, state.entities),
});

const contextOf = (state: StoreState, open: OpenRecord): SaveContext => ({
  ...selectIdentity(state),
  ...open,
  state: stateNow(state, open),
});

function newId(response: unknown, field: string): unknown {
  const { result, ...body } = (response ?? {}) as Record<string, unknown>;
  return body[field] ?? (result as Record<string, unknown> | undefined)?.[field];
}

/** How to find a created record in its list. */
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

/**
 * How to find out after a lost response whether a record was created, or whether a change that must not be
 * repeated was stored.
 */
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
 * Whether a save may begin: the values are valid, and people agree to any question. Returns "asked" after a
 * question, since the record may have changed meanwhile.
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
  const losses = row.losses?.(values, context) ?? [];
  if (losses.length > 0 && !(await askAboutLoss(store, losses))) return false;
  open.accepted = [];
  const offers = row.offers?.(values, context) ?? [];
  for (const offer of offers) {
    if (await askFirst(store, offer)) open.accepted.push(offer);
  }
  return question || losses.length > 0 || offers.length > 0 ? 'asked' : true;
}

/** Saves a record from any editor. A new record keeps its id even if a later request fails. */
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
    const response = await dispatch(
      row.store?.({ ...record, customerId }, values, context, notices) ??
        (id
          ? saveRecord(url, values[id] as number, record, notices)
          : save({ url, method: 'put', data: record }, notices)),
    );
    open.sent = undefined;
    const given = id && !values[id] ? ({ [id]: newId(response, id) } as Partial<Values>) : {};
    keep({ ...row.spent, ...given });
    try {
      if (also) await dispatch(saveAll(also({ ...values, ...given }, context)));
    } finally {
      // Reload the data even if a further request has failed, because the record itself was saved.
      for (const key of reload) dispatch(reloadData(key));
    }
    await dispatch(tellSaved(row.successKey));
  };
