import { useCallback, useLayoutEffect, useRef } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { notificationDismissed } from '~/core/store/ui';
import { useTopLayer } from '../ui/useTopLayer';
import { freePlace } from './freePlace';
import { NotificationItem } from './NotificationItem';
import './Notification.css';

/** The short messages of the whole application. Each keeps its own time, and is said to those who do not see it. */
export function Notification() {
  const dispatch = useAppDispatch();
  const listRef = useRef<HTMLUListElement>(null);
  useTopLayer(listRef, { isLasting: true });
  const notifications = useAppSelector((state) => state.ui.notifications);
  const isEmpty = notifications.length === 0;
  useLayoutEffect(() => {
    const list = listRef.current;
    if (!list || isEmpty) return;
    const leavePlace = () => {
      list.style.top = '';
    };
    const takePlace = () => {
      leavePlace();
      list.style.top = `${freePlace(list)}px`;
    };
    takePlace();
    window.addEventListener('resize', takePlace);
    return () => {
      window.removeEventListener('resize', takePlace);
      leavePlace();
    };
  }, [isEmpty]);
  const dismiss = useCallback((id: number) => dispatch(notificationDismissed(id)), [dispatch]);
  return (
    <ul ref={listRef} popover="manual" className="Notification">
      {notifications.map((notice) => (
        <NotificationItem key={notice.id} {...notice} onDismiss={dismiss} />
      ))}
    </ul>
  );
}
