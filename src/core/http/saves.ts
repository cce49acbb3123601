import { addNotificationError, addNotificationSuccess } from '../notices';
import type { AppDispatch, AppThunk } from '../store/store';
import { setSubmitting } from '../store/ui';
import { translateAsync } from '../translation/translate';
import { failedResponseOf, isGone } from './apiError';
import { ERROR_SAVE_KEY, tellFailure } from './failureMessages';
import { apiRequest, type RequestConfig, type ServiceResponse } from './httpClients';
import { sendOnce, type Trace } from './sendOnce';

export const SUCCESS_SAVE_KEY = 'vyx.admin.SuccessSave';

const CREATED = 201;
const SAVED = [200, CREATED, 204];

export interface SaveNotices {
  /** no notice on success */
  silent?: boolean;
  /** people go on meanwhile: the screen does not show that it is busy */
  isInPassing?: boolean;
  successKey?: string;
  errorKey?: string;
  /** for when there is no such record any more, and no use in trying again */
  goneKey?: string;
  /** finds the key of a text for a failure whose reason the service does not tell */
  explain?: (failure: unknown) => AppThunk<Promise<string | undefined>>;
  /** for what is to go: where it is not there any more, that is done */
  isRemoval?: boolean;
  /** for what is there only if the service says that it has created it */
  isCreation?: boolean;
  /** for what must not be stored twice when only its answer was lost: how to find out whether it was */
  trace?: Trace;
  /** milliseconds to wait for the answer, where an earlier second try would store it twice */
  timeout?: number;
}

/** For changes from which people go on to the next. */
export const IN_PASSING: SaveNotices = { silent: true, isInPassing: true };

export const tellSaved =
  (key = SUCCESS_SAVE_KEY): AppThunk<Promise<void>> =>
  async (dispatch) => {
    dispatch(addNotificationSuccess(await dispatch(translateAsync(key))));
  };

/** Ends a create, update or delete that was answered: a notice, then the body. */
export async function handleSaveResponse<Body>(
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
  throw new Error(`The service answered a save with ${response?.status ?? 'nothing'}.`);
}

/** Ends a create, update or delete that failed: notices, then the failure again for the caller. */
export async function handleRequestError(
  error: unknown,
  dispatch: AppDispatch,
  errorKey = ERROR_SAVE_KEY,
): Promise<never> {
  dispatch(setSubmitting(false));
  await dispatch(tellFailure(error, errorKey));
  throw error;
}

/** Sends something once; what is found of it stands for the answer that was lost. */
const sendTraced = <Answer extends { status: number; data: unknown }>(
  send: () => AppThunk<Promise<Answer>>,
  { find, ...trace }: Trace,
) =>
  sendOnce<Answer, unknown>({
    ...trace,
    send,
    find: (before) => async (dispatch) => {
      const data = await dispatch(find(before));
      return data === undefined ? undefined : ({ status: CREATED, data } as Answer);
    },
  });

/** Sends a create, update or delete with its busy state and its notices; resolves with the answer's body. */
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

/** Creates a record below an address, or updates the one that has an id already. */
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
