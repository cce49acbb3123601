import { failedResponseOf } from '~/core/http/apiError';
import { ERROR_SAVE_KEY, tellFailure } from '~/core/http/failureMessages';
import { askBeside } from '~/core/loads/askBeside';
import type { Load } from '~/core/loads/defineLoad';
import { addNotificationError } from '~/core/notifications/notices';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';

/** Key of the notice that another administrator has deleted the record. */
export const NOT_FOUND = 'vyx.admin.recordEditor.NotFound';

/** Ends a save whose record is gone. */
export const refuseGone = (): AppThunk<Promise<never>> => async (dispatch) => {
  dispatch(addNotificationError(await dispatch(translateAsync(NOT_FOUND))));
  throw new Error('There is no such record any more.');
};

/** What a load would bring, for a save that goes on from there; rejects after it has told why not. */
export const askFirstFor =
  <Body, Found>(load: Load, find: (body: Body) => Found | undefined): AppThunk<Promise<Found>> =>
  async (dispatch) => {
    let body: unknown;
    try {
      body = (await dispatch(askBeside([load])))[0]?.payload;
    } catch (error) {
      const isGone = failedResponseOf(error).status === 404;
      await dispatch(tellFailure(error, isGone ? NOT_FOUND : ERROR_SAVE_KEY));
      throw error;
    }
    return find(body as Body) ?? dispatch(refuseGone());
  };

interface Change<Body, Stored> {
  /** brings the record, perhaps among others */
  load: Load;
  find: (body: Body) => Stored | undefined;
  change: (stored: Stored) => Partial<Stored>;
  save: (changed: Stored) => AppThunk<Promise<unknown>>;
}

/**
 * Changes single fields of a record, as a click in a list does. The services take whole records, and what the list shows
 * may be older than what others have stored since.
 */
export const changeStored =
  <Body, Stored extends object>({
    load,
    find,
    change,
    save,
  }: Change<Body, Stored>): AppThunk<Promise<Stored>> =>
  async (dispatch) => {
    const stored = await dispatch(askFirstFor(load, find));
    const changed = { ...stored, ...change(stored) };
    await dispatch(save(changed));
    return changed;
  };
