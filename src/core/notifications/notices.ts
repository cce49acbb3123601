import type { AppThunk } from '../store/store';
import { type NoticeType, notificationDismissed, notificationRaised, selectUi } from '../store/ui';
import { translateAsync } from '../translation/translate';

const REPEAT_WINDOW_MS = 1000;

let recentAttempts: { type: NoticeType; message: string; detail?: string; time: number }[] = [];
let lastId = 0;

/**
 * False if an equal notice was requested within the last second, even if that one was not shown. Constant
 * repetition therefore stays quiet.
 */
export function isNewNotification(type: NoticeType, message: string, detail?: string): boolean {
  const time = Date.now();
  // `Math.abs`, because the device's clock may have been put back.
  recentAttempts = recentAttempts.filter((attempt) => Math.abs(time - attempt.time) < REPEAT_WINDOW_MS);
  const isNew = !recentAttempts.some(
    (attempt) => attempt.type === type && attempt.message === message && attempt.detail === detail,
  );
  recentAttempts.push({ type, message, detail, time });
  return isNew;
}

function raise(type: NoticeType, message: string, detail?: string, thumb?: string): AppThunk {
  return (dispatch) => {
    if (!isNewNotification(type, message, detail)) return;
    // Two notices in the same millisecond need different ids.
    lastId = Math.max(Date.now(), lastId + 1);
    dispatch(notificationRaised({ id: lastId, type, message, detail, thumb }));
  };
}

export const addNotificationError = (message: string, detail?: string) => raise('error', message, detail);
export const addNotificationSuccess = (message: string, detail?: string) => raise('success', message, detail);
export const addNotificationWarning = (message: string, detail?: string) => raise('warning', message, detail);
export const addNotificationWithThumb = (message: string, detail: string, thumb: string) =>
  raise('thumb', message, detail, thumb);

/** Removes the notices with these texts, because they are no longer true. */
export const takeNoticesBack =
  (keys: string[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const texts = await Promise.all(keys.map((key) => dispatch(translateAsync(key))));
    for (const { id, message } of selectUi(getState()).notifications)
      if (texts.includes(message)) dispatch(notificationDismissed(id));
  };
