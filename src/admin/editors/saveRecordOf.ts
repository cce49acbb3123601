import { saveRecord } from '~/core/http/saves';
import type { ReloadKey } from '~/core/loads/reloadKeys';
import { addNotificationError } from '~/core/notices';
import { reloadData } from '~/core/reload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';
import type { KeepValues } from '../form/useFormSave';
import { saveAll } from '../saveAll';

type Identity = ReturnType<typeof selectIdentity>;

export interface RecordSave<Values> {
  /** the records' address below the company's */
  path: string;
  /** field with the record's id; a record without one is created */
  id: keyof Values & string;
  /** what is sent of the form's values; all of them without it */
  send?: (values: Values, identity: Identity) => object;
  /** key of what keeps the values from being saved, where it takes more than one field to tell */
  check?: (values: Values) => string | undefined;
  /** saves that go with the record's own, all at once, as soon as it has an id */
  also?: (values: Values, identity: Identity) => AppThunk<Promise<unknown>>[];
  /** what the page beneath shows of it */
  reload?: ReloadKey[];
}

/** The id that the service has given a new record. */
function newId(answer: unknown, field: string): unknown {
  const { result, ...body } = (answer ?? {}) as Record<string, unknown>;
  return body[field] ?? (result as Record<string, unknown> | undefined)?.[field];
}

/** The save cycle of every editor. A new record keeps its id when something after it fails. */
export const saveRecordOf =
  <Values>(row: RecordSave<Values>, values: Values, keep: KeepValues<Values>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const identity = selectIdentity(getState());
    const { path, id, send = () => values as object, check, also, reload = [] } = row;
    const wrong = check?.(values);
    if (wrong) {
      dispatch(addNotificationError(await dispatch(translateAsync(wrong))));
      throw new Error(wrong);
    }

    const { customerId } = identity;
    const record = { ...send(values, identity), customerId };
    const answer = await dispatch(saveRecord(`/${customerId}/${path}`, values[id] as number, record));
    const given = values[id] ? {} : ({ [id]: newId(answer, id) } as Partial<Values>);
    keep(given);
    if (also) await dispatch(saveAll(also({ ...values, ...given }, identity)));
    for (const key of reload) dispatch(reloadData(key));
  };
