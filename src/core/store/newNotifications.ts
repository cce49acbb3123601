import type { NoticeType } from './ui';

const REPEAT_WINDOW_MS = 1000;

/** Makes a store's `isNewNotification`, which remembers the notices of the last second. */
export function rememberNotifications() {
  let recentAttempts: { type: NoticeType; message: string; detail?: string; time: number }[] = [];

  /**
   * False if an equal notice was requested within the last second, even if that one was not shown. Constant
   * repetition therefore stays quiet.
   */
  return function isNewNotification(type: NoticeType, message: string, detail?: string): boolean {
    const time = Date.now();
    // `Math.abs`, because the device's clock may have been put back.
    recentAttempts = recentAttempts.filter((attempt) => Math.abs(time - attempt.time) < REPEAT_WINDOW_MS);
    const isNew = !recentAttempts.some(
      (attempt) => attempt.type === type && attempt.message === message && attempt.detail === detail,
    );
    recentAttempts.push({ type, message, detail, time });
    return isNew;
  };
}
