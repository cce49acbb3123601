import { addNotificationError } from '../notices';
import { forgetEndedSession, hasOtherWindow, signInAgain } from '../session/signInAgain';
import { selectIsLoggedIn } from '../store/auth';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';
import { failedResponseOf, isRefused, isUnanswered } from './apiError';

export const ERROR_SAVE_KEY = 'vyx.admin.ErrorSave';

/** What the service itself says went wrong, where that is meant for people. */
export function toldByService(error: unknown): string[] {
  const { status, data } = failedResponseOf(error);
  if (typeof data === 'object') {
    const told = (data?.errors ?? []).flatMap(({ message }) => message || []);
    // Requests about accounts have one text in place of the list.
    return told.length || !data?.errorDescription ? told : [data.errorDescription];
  }
  // A server that breaks down sends a page, which is no message for people.
  const isPage = data?.trimStart().startsWith('<');
  return data && !isPage && status !== 404 ? [data] : [];
}

const LOAD_FAILED = 'vyx.ui.loadfailed';

/** The messages for a failed request, one a notice; `key` names the text to use when the service sends none. */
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
    if (isUnanswered(error)) return [await dispatch(translateAsync('vyx.ui.networkneeded'))];
    // Screens hand in texts and plain records of their own, too. Errors speak to developers.
    const own = error instanceof Error ? '' : (error as { message?: string } | undefined)?.message;
    if (own || typeof error === 'string') return [own || String(error)];
    const isNoUse = key === LOAD_FAILED && isRefused(error);
    return [await dispatch(translateAsync(isNoUse ? 'vyx.ui.notallowed' : key))];
  };

/** Tells the same in notices. */
export const tellFailure =
  (error: unknown, key: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    for (const message of await dispatch(failureMessages(error, key)))
      dispatch(addNotificationError(message));
  };

/** The same for the legacy pages, whose own words are for developers; who is signed out is told so all the same. */
export const tellLegacyFailure = (error: unknown, key: string) =>
  tellFailure(failedResponseOf(error).status === 401 ? error : undefined, key);
