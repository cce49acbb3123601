import { failedResponseOf, gotNoResponse, isRefused, isWebPage } from '../http/apiError';
import { addNotificationError } from '../notifications/notices';
import { forgetEndedSession, hasOtherWindow, signInAgain } from '../session/signInAgain';
import { selectIsLoggedIn } from '../store/auth';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';

export const ERROR_SAVE_KEY = 'vyx.admin.ErrorSave';

/** The service's own error messages, if they are meant for people. */
export function toldByService(error: unknown): string[] {
  const { status, data } = failedResponseOf(error);
  if (typeof data === 'object') {
    const told = (data?.errors ?? []).flatMap(({ message }) => message || []);
    // For requests about accounts, the service sends a single text instead of a list of errors.
    return told.length || !data?.errorDescription ? told : [data.errorDescription];
  }
  // A server that breaks down sends an HTML page, which is no message for people.
  return data && !isWebPage({ data }) && status !== 404 ? [data] : [];
}

/** Texts for refused requests. They replace the usual texts, which suggest trying again. */
const REFUSED: Record<string, string> = {
  'vyx.ui.loadfailed': 'vyx.ui.notallowed',
  [ERROR_SAVE_KEY]: 'vyx.ui.notallowedtosave',
};

/**
 * Returns the texts that tell people why a request has failed. Callers choose the text for failures that the
 * service doesn't explain.
 */
export const failureMessages =
  (error: unknown, key: string): AppThunk<Promise<string[]>> =>
  async (dispatch, getState) => {
    if (failedResponseOf(error).status === 401 && selectIsLoggedIn(getState())) {
      if (!hasOtherWindow()) {
        await dispatch(signInAgain());
        return [];
      }
      dispatch(forgetEndedSession());
      return [await dispatch(translateAsync('vyx.ui.sessionended'))];
    }
    const told = toldByService(error);
    if (told.length) return told;
    if (gotNoResponse(error)) return [await dispatch(translateAsync('vyx.ui.networkneeded'))];
    // Texts and plain records hold a message for people. Messages of `Error` objects are for developers, so
    // the caller's text is shown instead.
    const own = error instanceof Error ? '' : (error as { message?: string } | undefined)?.message;
    if (own || typeof error === 'string') return [own || String(error)];
    return [await dispatch(translateAsync((isRefused(error) && REFUSED[key]) || key))];
  };

/** Shows a notice for each message of a failed request. */
export const tellFailure =
  (error: unknown, key: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    for (const message of await dispatch(failureMessages(error, key)))
      dispatch(addNotificationError(message));
  };

/**
 * Shows a notice for a failed request to a legacy page. The page's own messages are for developers, so they
 * are not shown.
 */
export const tellLegacyFailure = (error: unknown, key: string) =>
  tellFailure(failedResponseOf(error).status === 401 ? error : undefined, key);
