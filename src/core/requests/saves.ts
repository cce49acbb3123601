import { failedResponseOf, isGone } from '../http/apiError';
import { apiRequest, type RequestConfig, type ServiceResponse } from '../http/httpClients';
import { addNotificationError, addNotificationSuccess } from '../notifications/notices';
import type { AppDispatch, AppThunk } from '../store/store';
import { setSubmitting } from '../store/ui';
import { translateAsync } from '../translation/translate';
import { ERROR_SAVE_KEY, tellFailure } from './failureMessages';
import { sendOnce, type Trace } from './sendOnce';

export const SUCCESS_SAVE_KEY = 'vyx.admin.SuccessSave';

const CREATED = 201;
const SAVED = [200, CREATED, 204];

export interface SaveNotices {
  /** true for no notice on success */
  silent?: boolean;
  /** true if the screen stays usable during the save */
  isInPassing?: boolean;
  successKey?: string;
  errorKey?: string;
  /** translation key of the text for a record that no longer exists, where trying again is useless */
  goneKey?: string;
  /** finds the translation key of the text for a failure that the service does not explain */
  explain?: (failure: unknown) => AppThunk<Promise<string | undefined>>;
  /** true for deletions: a record that is already gone counts as success */
  isRemoval?: boolean;
  /** true if only status 201 (Created) counts as success */
  isCreation?: boolean;
  /** finds out whether a save with a lost response was stored, so that nothing is stored twice */
  trace?: Trace;
  /**
   * milliseconds to wait for the response. Slow saves need more time: if they failed too early, people would
   * try again and store them twice.
   */
  timeout?: number;
}

/** Options of `save` for small changes that people make one after the other. */
export const IN_PASSING: SaveNotices = { silent: true, isInPassing: true };

export const tellSaved =
  (key = SUCCESS_SAVE_KEY): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(addNotificationSuccess(await dispatch(translateAsync(key))));
  };

/** Ends the busy state after a save, shows a notice and returns the body of the response. */
async function handleSaveResponse<Body>(
  response: Pick<ServiceResponse<Body>, 'status' | 'data'> | undefined,
  dispatch: AppDispatch,
  { silent = false, successKey, errorKey = ERROR_SAVE_KEY, isCreation }: SaveNotices = {},
): Promise<Body> {
  dispatch(setSubmitting(false));
  if (response && (isCreation ? [CREATED] : SAVED).includes(response.status)) {
    if (!silent) await dispatch(tellSaved(successKey));
    return response.data;
  }
  dispatch(addNotificationError(await dispatch(translateAsync(errorKey))));
  throw new Error(`The service returned ${response?.status ?? 'nothing'} for a save.`);
}

/** Ends the busy state after a failed save, shows its error messages and throws the error again. */
export async function handleRequestError(
  error: unknown,
  dispatch: AppDispatch,
  errorKey = ERROR_SAVE_KEY,
): Promise<never> {
  dispatch(setSubmitting(false));
  await dispatch(tellFailure(error, errorKey));
  throw error;
}

/**
 * Sends a save that must not be stored twice. If its response was lost, returns the stored record instead.
 */
const sendTraced = <Data extends { status: number; data: unknown }>(
  send: () => AppThunk<Promise<Data>>,
  { find, ...trace }: Trace,
) =>
  sendOnce<Data, unknown>({
    ...trace,
    send,
    find: (before) => async (dispatch) => {
      const data = await dispatch(find(before));
      return data === undefined ? undefined : ({ status: CREATED, data } as Data);
    },
  });

/**
 * Creates, updates or deletes through the REST API, with the busy state and notices. Returns the body of the
 * response.
 */
export function save<Body = unknown>(request: RequestConfig, notices?: SaveNotices): AppThunk<Promise<Body>> {
  return async (dispatch, getState) => {
    if (!notices?.isInPassing) dispatch(setSubmitting(true));
    let response: Pick<ServiceResponse<Body>, 'status' | 'data'>;
    const send = (): AppThunk<Promise<typeof response>> => () =>
      apiRequest<Body>({ timeout: notices?.timeout, ...request }, getState);
    try {
      response = await dispatch(notices?.trace ? sendTraced(send, notices.trace) : send());
    } catch (error) {
      if (notices?.isRemoval && isGone(error))
        return handleSaveResponse({ status: 204, data: undefined as Body }, dispatch, notices);
      const reason = notices?.explain && (await dispatch(notices.explain(error)));
      if (reason) {
        dispatch(setSubmitting(false));
        dispatch(addNotificationError(await dispatch(translateAsync(reason))));
        throw error;
      }
      const goneKey = failedResponseOf(error).status === 404 ? notices?.goneKey : undefined;
      if (!request.signal?.aborted) return handleRequestError(error, dispatch, goneKey ?? notices?.errorKey);
      // An aborted save needs no notice.
      dispatch(setSubmitting(false));
      throw error;
    }
    return handleSaveResponse(response, dispatch, notices);
  };
}

/** Updates the record with this id, or creates a new one without an id. */
export function saveRecord<Body = unknown>(
  url: string,
  id: string | number | null | undefined,
  data: unknown,
  notices?: SaveNotices,
) {
  const request: RequestConfig = id
    ? { url: `${url}/${id}`, method: 'put', data }
    : { url, method: 'post', data };
  return save<Body>(request, notices);
}
