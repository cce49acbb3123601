import { useCallback, useLayoutEffect, useRef } from 'react';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { notificationDismissed } from '~/core/store/ui';
import { useTopLayer } from '../ui/dialogs/useTopLayer';
import { freePlace } from './freePlace';
import { NotificationItem } from './NotificationItem';
import './Notification.css';

/**
 * Milliseconds after a new notice or a new dialog until the notices look for a free place again, because the
 * page below often changes at the same time.
 */
const SETTLED_MS = 400;

/** Shows the notices of the whole application. */
export function Notification() {
  const dispatch = useAppDispatch();
  const listRef = useRef<HTMLUListElement>(null);
  useTopLayer(listRef, { isLasting: true });
  const notifications = useAppSelector((state) => state.ui.notifications);
  const isEmpty = notifications.length === 0;
  const newest = notifications.at(-1)?.id;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each notice takes room
  useLayoutEffect(() => {
    const list = listRef.current;
    if (!list) return;
    const takePlace = () => {
      const { top } = list.style;
      list.style.top = '';
      if (!isEmpty) list.style.top = `${freePlace(list, top ? Number.parseFloat(top) : undefined)}px`;
    };
    let timer: ReturnType<typeof setTimeout>;
    const settle = () => {
      takePlace();
      clearTimeout(timer);
      timer = setTimeout(takePlace, SETTLED_MS);
    };
    settle();
    // A dialog that opens puts the notices above itself again, which sends this event.
    list.addEventListener('toggle', settle);
    window.addEventListener('resize', takePlace);
    return () => {
      clearTimeout(timer);
      list.removeEventListener('toggle', settle);
      window.removeEventListener('resize', takePlace);
    };
  }, [newest, isEmpty]);
  const dismiss = useCallback((id: number) => dispatch(notificationDismissed(id)), [dispatch]);
  return (
    <ul ref={listRef} popover="manual" className="Notification">
      {notifications.map((notice) => (
        <NotificationItem key={notice.id} {...notice} onDismiss={dismiss} />
      ))}
    </ul>
  );
}
