import { useCallback } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { notificationDismissed, selectUi } from '~/core/store/ui';
import { NotificationItem } from './NotificationItem';
import './Notification.css';

/**
 * The short messages of the whole application. Each keeps its own time. The list stays on the page while it is
 * empty, so that screen readers notice what arrives.
 */
export function Notification() {
  const dispatch = useAppDispatch();
  const { notifications } = useAppSelector(selectUi);
  const dismiss = useCallback((id: number) => dispatch(notificationDismissed(id)), [dispatch]);
  return (
    <ul className="Notification" aria-live="polite">
      {notifications.map((notice) => (
        <NotificationItem key={notice.id} {...notice} onDismiss={dismiss} />
      ))}
    </ul>
  );
}
