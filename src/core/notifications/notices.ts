/*
 * Raises notices for people and takes them back by their text. The creators for the different
 * types share one thunk, which gives each notice its id and dispatches it to the store.
 */
import type { AppThunk } from '../store/store';
import {
  type NoticeType,
  notificationDismissed,
  notificationRaised,
  selectUi,
  type ToastNotification,
} from '../store/ui';
import { translateAsync } from '../translation/translate';

/**
 * Shared by all notices, so ids only grow, even if the clock is set back: with `lastId` at 1000
 * and the clock at 990, the next id is 1001.
 */
let lastId = 0;

type Extras = Omit<ToastNotification, 'id' | 'type' | 'message'>;

export function addNotification(type: NoticeType, message: string, extras: Extras): AppThunk {
  return (dispatch, _, { isNewNotification }) => {
    // A notice that is turned down here uses up no id.
    if (!isNewNotification(type, message, extras.detail)) return;
    // Two notices in the same millisecond need different ids.
    lastId = Math.max(Date.now(), lastId + 1);
    dispatch(notificationRaised({ id: lastId, type, message, ...extras }));
  };
}

export const addNotificationError = (message: string, detail?: string) =>
  addNotification('error', message, { detail });
export const addNotificationSuccess = (message: string, detail?: string) =>
  addNotification('success', message, { detail });
export const addNotificationWarning = (message: string, detail?: string) =>
  addNotification('warning', message, { detail });
export const addNotificationWithThumb = (message: string, detail: string, thumb: string) =>
  addNotification('thumb', message, { detail, thumb });

/** Removes the notices with these texts, because they are no longer true. */
export const takeNoticesBack =
  (keys: string[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Notices hold translated texts, not keys, so the keys are translated before the comparison.
    // The state is read only after this wait and thus includes notices raised meanwhile.
    const texts = await Promise.all(keys.map((key) => dispatch(translateAsync(key))));
    for (const { id, message } of selectUi(getState()).notifications)
      if (texts.includes(message)) dispatch(notificationDismissed(id));
  };
