import { omitBy } from 'es-toolkit';
import type { FieldValues } from 'react-hook-form';
import { failedResponseOf } from '~/core/http/apiError';
import { tellFailure } from '~/core/http/failureMessages';
import { ERROR_SAVE_KEY } from '~/core/http/saves';
import { askBeside } from '~/core/loads/askBeside';
import type { Load } from '~/core/loads/defineLoad';
import { addNotificationError } from '~/core/notices';
import type { AppStore, StoreState } from '~/core/store/store';
import { fillPlaceholders } from '~/core/translation/placeholders';
import { selectTranslate, translateAsync } from '~/core/translation/translate';
import { NOT_FOUND } from '../changeStored';
import type { AnyElement } from '../form/elements';
import type { CaughtUp } from '../form/useFormSave';
import { askWhich } from './askFirst';
import { namesOfFields } from './fieldNames';
import { mergeChanges } from './mergeChanges';
import { type OpenRecord, stateNow } from './saveRecordOf';

/** A stored record as its editor sees it. */
interface StoredRecord<Values> {
  /** of the record and all that belongs to it */
  loads: Load[];
  /** the form's values of what the store holds, if it holds the record */
  read: (state: StoreState) => Values | undefined;
  elements: AnyElement[];
}

/** The form's values of the record as the service holds it now. */
async function readNewest<Values>(store: AppStore, record: StoredRecord<Values>, open: OpenRecord) {
  try {
    open.newest = await store.dispatch(askBeside(record.loads));
    return record.read(stateNow(store.getState(), open));
  } catch (error) {
    if (failedResponseOf(error).status === 404) return undefined;
    throw error;
  }
}

/**
 * Brings the values of a form up to date with what others have stored since it was opened or last saved. Where both have
 * changed the same field, people choose.
 */
export async function catchUp<Values extends FieldValues>(
  store: AppStore,
  record: StoredRecord<Values>,
  open: OpenRecord,
  { own, opened, quietly }: { own: Values; opened: Partial<Values>; quietly?: boolean },
): Promise<CaughtUp<Values> | undefined> {
  let stored: Values | undefined;
  try {
    stored = await readNewest(store, record, open);
  } catch (error) {
    if (!quietly) await store.dispatch(tellFailure(error, ERROR_SAVE_KEY));
    return;
  }
  if (!stored) {
    if (!quietly) store.dispatch(addNotificationError(await store.dispatch(translateAsync(NOT_FOUND))));
    return;
  }
  // Nobody else knows it yet, and some of it may still have to be saved.
  if (open.isNew) {
    const filledIn = omitBy(own, (value) => value === undefined) as Partial<Values>;
    return { stored, values: { ...stored, ...filledIn } };
  }

  const versions = { opened, own, stored };
  const { values, disputed } = mergeChanges(versions);
  if (disputed.length === 0 || quietly) return { stored, values };
  const names = namesOfFields(record.elements, disputed, selectTranslate(store.getState()));
  const question = await store.dispatch(translateAsync('vyx.admin.recordEditor.ChangedByOthers'));
  const choice = await askWhich(store, fillPlaceholders(question, { fields: names.join(', ') }));
  if (!choice) return;
  return { stored, values: choice === 'own' ? values : mergeChanges(versions, true).values };
}
