import { failedResponseOf } from '~/core/http/apiError';
import { addNotificationError } from '~/core/notifications/notices';
import type { Load } from '~/core/requests/defineLoad';
import { ERROR_SAVE_KEY, tellFailure } from '~/core/requests/failureMessages';
import { fetchBeside } from '~/core/requests/fetchBeside';
import type { AppThunk } from '~/core/store/store';
import { translateAsync } from '~/core/translation/translate';

/** Translation key of the notice for a record that another administrator has deleted. */
export const NOT_FOUND = 'vyx.admin.recordEditor.NotFound';

/** Tells people that the record was deleted, and rejects, which ends the save. */
export const refuseGone = (): AppThunk<Promise<never>> => async (dispatch) => {
  dispatch(addNotificationError(await dispatch(translateAsync(NOT_FOUND))));
  throw new Error('There is no such record any more.');
};

/**
 * Loads the newest data before a save, without changing the store. After a failure, shows an error notice and
 * rejects.
 */
export const fetchNewest =
  <Body, Found>(load: Load, find: (body: Body) => Found | undefined): AppThunk<Promise<Found>> =>
  async (dispatch) => {
    let body: unknown;
    try {
      body = (await dispatch(fetchBeside([load])))[0]?.payload;
    } catch (error) {
      const isGone = failedResponseOf(error).status === 404;
      await dispatch(tellFailure(error, isGone ? NOT_FOUND : ERROR_SAVE_KEY));
      throw error;
    }
    return find(body as Body) ?? dispatch(refuseGone());
  };

interface Change<Body, Stored> {
  /** loads the record, perhaps as part of a list */
  load: Load;
  find: (body: Body) => Stored | undefined;
  change: (stored: Stored) => Partial<Stored>;
  save: (changed: Stored) => AppThunk<Promise<unknown>>;
}

/**
 * Changes single fields of a record, as a click in a list does. Loads the record first, because services
 * replace whole records and the list may be outdated.
 */
export const changeStored =
  <Body, Stored extends object>({
    load,
    find,
    change,
    save,
  }: Change<Body, Stored>): AppThunk<Promise<Stored>> =>
  async (dispatch) => {
    const stored = await dispatch(fetchNewest(load, find));
    const changed = { ...stored, ...change(stored) };
    await dispatch(save(changed));
    return changed;
  };
