import type { NoticeType } from './ui';

const REPEAT_WINDOW_MS = 1000;

/**
 * Creates a function that tells whether a notice is new. The function remembers the notices of the last
 * second.
 */
export function rememberNotifications() {
  let recentAttempts: { type: NoticeType; message: string; detail?: string; time: number }[] = [];

  /**
   * False if the same notice was requested less than a second ago. A notice that is requested again and again
   * is therefore shown only once.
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
