import { omitBy, pickBy } from 'es-toolkit';
import type { FieldValues } from 'react-hook-form';
import { failedResponseOf } from '~/core/http/apiError';
import { addNotificationError } from '~/core/notifications/notices';
import type { Load } from '~/core/requests/defineLoad';
import { ERROR_SAVE_KEY, tellFailure } from '~/core/requests/failureMessages';
import { fetchBeside } from '~/core/requests/fetchBeside';
import { findUnconfirmed } from '~/core/requests/sendOnce';
import type { AppStore, StoreState } from '~/core/store/store';
import { selectTranslate, translateAsync } from '~/core/translation/translate';
import { NOT_FOUND } from '../changeStored';
import type { AnyElement } from '../form/elements';
import { isSame } from '../form/isSame';
import type { CaughtUp } from '../form/useFormSave';
import { askWhose } from './askFirst';
import { namesOfFields } from './fieldNames';
import { mergeChanges, type Together, withOwnWrites } from './mergeChanges';
import { type OpenRecord, stateNow } from './saveRecordOf';

/** How an editor loads, reads and merges its record. */
interface StoredRecord<Values> {
  /** field with the record's id; missing if a company has only one such record */
  id?: keyof Values & string;
  /**
   * true if a company has only one such record, which another administrator may have created while this form
   * was open
   */
  isOnly: boolean;
  /** values that replace the form's own after a save, such as an empty password */
  spent?: Partial<Values>;
  loadsOf: (id: string, own: Values) => Load[];
  /** the form's values from the store, or undefined if the store does not hold the record */
  read: (state: StoreState) => Values | undefined;
  recognise?: (own: Values, stored: Values) => Values;
  elements: AnyElement[];
  together?: Together<Values>;
}

/**
 * Completes the form's values if its last save was stored although the response was lost: a new record gets
 * its id, and a password, for example, is emptied.
 */
async function afterLostAnswer<Values extends FieldValues>(
  store: AppStore,
  { id, spent }: StoredRecord<Values>,
  open: OpenRecord,
  own: Values,
): Promise<Values> {
  if (!id) return own;
  const last = await store.dispatch(findUnconfirmed<{ data: Partial<Values> }>(open.name));
  if (!last?.found) return own;
  const tried = open.tried as Values;
  const isSpent = (_: unknown, name: keyof Values) => isSame(own[name], tried[name]);
  return { ...own, ...pickBy({ ...spent }, isSpent), ...(!own[id] && last.found.data) };
}

/** The form's values from the newest stored record, or undefined if the record was deleted. */
async function readNewest<Values>(
  store: AppStore,
  loads: Load[],
  { read }: StoredRecord<Values>,
  open: OpenRecord,
) {
  try {
    open.newest = await store.dispatch(fetchBeside(loads));
    return read(stateNow(store.getState(), open));
  } catch (error) {
    if (failedResponseOf(error).status === 404) return undefined;
    throw error;
  }
}

/**
 * The values that the form was opened with, including the changes that its own last save has stored.
 * Otherwise, these would count as another administrator's changes.
 */
function withStoredByUs<Values extends FieldValues>(
  opened: Partial<Values>,
  stored: Values,
  { recognise }: StoredRecord<Values>,
  open: OpenRecord,
) {
  const { found, sent = {} } = open;
  const tried = found === opened && (open.tried as Values | undefined);
  const known = tried ? withOwnWrites(opened, recognise?.(tried, stored) ?? tried, stored) : opened;
  const isSent = (value: unknown, name: string) =>
    name in sent && isSame(value, sent[name as keyof typeof sent]);
  return { ...(known as Partial<Values>), ...pickBy<FieldValues>(stored, isSent) };
}

/**
 * Merges the form's changes with another administrator's. If both have changed the same fields, people choose
 * whose values to keep.
 */
async function settle<Values extends FieldValues>(
  store: AppStore,
  { elements, together }: StoredRecord<Values>,
  versions: { opened: Partial<Values>; own: Values; stored: Values },
): Promise<(CaughtUp<Values> & { isAsked?: boolean }) | undefined> {
  const { stored } = versions;
  const { values, disputed } = mergeChanges(versions, { together });
  if (disputed.length === 0) return { stored, values };
  const names = namesOfFields(elements, disputed, stored, selectTranslate(store.getState()));
  const choice = await askWhose(store, names);
  if (!choice) return;
  return {
    stored,
    values: choice === 'own' ? values : mergeChanges(versions, { together, prefersStored: true }).values,
    isAsked: true,
  };
}

/**
 * Merges changes by other administrators into the form's values. If both sides have changed the same field,
 * people choose.
 */
export async function catchUp<Values extends FieldValues>(
  store: AppStore,
  record: StoredRecord<Values>,
  open: OpenRecord,
  form: { own: Values; opened: Partial<Values>; quietly?: boolean },
): Promise<CaughtUp<Values> | undefined> {
  const { opened, quietly } = form;
  try {
    const filledIn = await afterLostAnswer(store, record, open, form.own);
    const id = record.id && filledIn[record.id];
    if (!id && !record.isOnly) return { stored: opened, values: filledIn };
    const stored = await readNewest(store, record.loadsOf(String(id ?? ''), filledIn), record, open);
    if (!stored && record.isOnly) return { stored: opened, values: filledIn };
    if (!stored) {
      if (!quietly) store.dispatch(addNotificationError(await store.dispatch(translateAsync(NOT_FOUND))));
      return;
    }
    const own = record.recognise?.(filledIn, stored) ?? filledIn;
    // After the first save of a new record, the form's values replace the stored ones: nobody else has
    // changed the record yet.
    if (open.isNew && id) {
      const given = omitBy(own, (value) => value === undefined) as Partial<Values>;
      return { stored, values: { ...stored, ...given } };
    }
    const versions = { opened: withStoredByUs(opened, stored, record, open), own, stored };
    if (quietly) return { stored, values: mergeChanges(versions, record).values };
    const settled = await settle(store, record, versions);
    if (!settled?.isAsked) {
      if (settled) open.found = stored;
      return settled;
    }
    // Another administrator may have saved the record while the question in `settle` was open, so merge
    // again.
    return catchUp(store, record, open, { own: settled.values, opened: stored });
  } catch (error) {
    if (!quietly) await store.dispatch(tellFailure(error, ERROR_SAVE_KEY));
  }
}
