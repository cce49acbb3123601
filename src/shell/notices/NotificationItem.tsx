/*
 * Draws one notice and times its end. A first timer runs for the display time and sets
 * `isClosing`, which switches the class to `fade-out` and starts a second timer that hands the
 * notice's id to `onDismiss`. The close button enters the same path at its second stage. The
 * notice doesn't remove itself: it stays drawn until its parent stops rendering it.
 */
import { useEffect, useState } from 'react';
import type { NoticeType, ToastNotification } from '~/core/store/ui';
import { getLoginText } from '~/core/translation/loginText';
import { announce } from '../ui/behaviour/announce';
import { Icon } from '../ui/display/Icon';
import './NotificationItem.css';

const TOAST_DURATION_DEFAULT = 3000;
export const TOAST_DURATION_ACHIEVEMENT = 8000;
const TOAST_DURATION_LOADING = 10000;
const NOTICE_FADE_MS = 500;

const TOAST_DURATION_BY_TYPE: Record<NoticeType, number> = {
  error: TOAST_DURATION_DEFAULT,
  success: TOAST_DURATION_DEFAULT,
  warning: TOAST_DURATION_DEFAULT,
  loading: TOAST_DURATION_LOADING,
  thumb: TOAST_DURATION_ACHIEVEMENT,
};

/** Long messages stay longer than their type's usual time. */
const READING_MS_PER_LETTER = 60;

/**
 * 'thumb' has no entry, because the icon's element isn't drawn for that type.
 */
const ICONS: Partial<Record<NoticeType, string>> = {
  error: 'times-circle',
  success: 'check-circle',
  warning: 'exclamation-circle',
  loading: 'spinner',
};

interface NotificationItemProps extends ToastNotification {
  /** called after the notice has faded out; a new function restarts the notice's time */
  onDismiss: (id: number) => void;
}

export function NotificationItem(props: NotificationItemProps) {
  const { id, type, message, detail, thumb, isLasting, onDismiss } = props;
  const [isClosing, setIsClosing] = useState(false);
  // React's focus events bubble, so focus on the close button inside the notice sets this, too.
  const [isHeld, setIsHeld] = useState(false);
  // The type's time is a minimum. With 3000 ms, a message of up to 50 characters changes nothing,
  // and one of 60 stays for 3600 ms. The length of `detail` isn't counted.
  const duration = Math.max(TOAST_DURATION_BY_TYPE[type], message.length * READING_MS_PER_LETTER);

  useEffect(() => {
    // Comes before the check of `isHeld`, because a click on the close button can leave the focus
    // there, and the notice must still go.
    if (isClosing) {
      const timer = setTimeout(() => onDismiss(id), NOTICE_FADE_MS);
      return () => clearTimeout(timer);
    }
    // Losing the focus starts the whole `duration` anew, not just the rest of it. A lasting notice
    // gets no display timer, so here only the close button ends it.
    if (isHeld || isLasting) return;
    const timer = setTimeout(() => setIsClosing(true), duration);
    return () => clearTimeout(timer);
  }, [id, isClosing, isHeld, isLasting, onDismiss, duration]);

  // `filter` drops a missing detail, so that no separator is left over: 'Mão na terra' and '20
  // moedas' become 'Mão na terra. 20 moedas'.
  useEffect(() => announce([message, detail].filter(Boolean).join('. ')), [message, detail]);

  // `JSON.stringify` puts the picture's address in quotes, so that a space or a parenthesis in it
  // doesn't end the CSS `url()`.
  return (
    <li
      className={`NotificationItem NotificationItem--${type} ${isClosing ? 'fade-out' : 'fade-in'}`}
      // Focus keeps the notice open. Hovering doesn't, because the pointer may be on its way to something
      // below.
      onFocus={() => setIsHeld(true)}
      onBlur={() => setIsHeld(false)}
    >
      {type !== 'thumb' && (
        <div className="NotificationItem__icon">
          <Icon name={ICONS[type] ?? ''} />
        </div>
      )}
      {thumb && (
        <div
          className="NotificationItem__thumb"
          style={{ backgroundImage: `url(${JSON.stringify(thumb)})` }}
        />
      )}
      <div
        className="NotificationItem__message text-semibold"
        data-testid={`NotificationItem__${type}Message`}
      >
        {thumb ? <strong>{message}</strong> : message}
        {detail && (
          <>
            <br />
            {detail}
          </>
        )}
      </div>
      <button
        type="button"
        className="NotificationItem__close pointer"
        aria-label={getLoginText('', 'Fechar', document.documentElement.lang)}
        onClick={() => setIsClosing(true)}
      >
        <Icon name="times" />
      </button>
    </li>
  );
}
