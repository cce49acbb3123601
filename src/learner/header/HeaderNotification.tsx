/*
 * Loads the notifications of one environment after a pause, counts the unseen ones on a bell
 * button and lists them in a dropdown. The list and its loading state live in the store, while the
 * component remembers what it last requested and which list it has marked as seen. Until the
 * request for the current environment is finished, the menu shows a spinner instead of claiming
 * that there is nothing.
 */
import { useEffect, useRef, useState } from 'react';
import { useNavigate, useParams } from 'react-router';
import { initialOf, useOwnEnvironments } from '~/core/environment/ownEnvironments';
import { isRefused } from '~/core/http/apiError';
import { selectIdentity } from '~/core/store/auth';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import {
  clearUserNotifications,
  loadUserNotifications,
  selectNotificationEvents,
  selectNotificationListId,
  selectUnseenNotificationCount,
  setUserNotificationSetAsSeen,
  type UserNotificationEvent,
} from '~/learner/header/userNotifications';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { ClickOutside } from '~/shell/ui/dialogs/ClickOutside';
import { classNames } from '~/shell/ui/display/classNames';
import { Icon } from '~/shell/ui/display/Icon';
import { Spinner } from '~/shell/ui/display/Spinner';
import { useIsAppMode } from '../layout/useIsAppMode';
import { DropdownMenu } from './DropdownMenu';
import './HeaderNotification.css';

/**
 * Milliseconds, as setTimeout takes them.
 */
const PATIENCE = 1500;

/** Address of the module that a notification is about. */
function addressOf({ routeParams }: UserNotificationEvent): string | undefined {
  const { competitionId, roundId, attemptId } = routeParams ?? {};
  if (!competitionId || !roundId) return;
  // The empty first part produces the leading slash. Environment 5 and round 8 without an attempt
  // give /competition/5/round/8; with attempt 2, /2 is added.
  return ['', 'competition', competitionId, 'round', roundId, attemptId]
    .filter((part) => part !== undefined)
    .join('/');
}

/**
 * Shows the notifications of the open environment or, outside environments, of the one in which the learner
 * starts.
 */
export function HeaderNotification() {
  const t = useTranslate();
  const dispatch = useAppDispatch();
  const navigate = useNavigate();
  const openId = useParams().competitionId;
  const environments = useOwnEnvironments(!openId);
  // The route's environment takes precedence, and the learner's own environments matter only when
  // the route names none.
  const competitionId = openId ?? initialOf(environments);
  const isAppMode = useIsAppMode();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const events = useAppSelector(selectNotificationEvents);
  const unseen = useAppSelector(selectUnseenNotificationCount);
  const listId = useAppSelector(selectNotificationListId);
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'userNotifications'));
  const error = useAppSelector((state) => selectServiceError(state, 'userNotifications'));
  const [isExpanded, setIsExpanded] = useState(false);
  // Remembers the list by its id, so the count disappears at once, and a list with another id
  // shows its count again.
  const [seenList, setSeenList] = useState<typeof listId>(null);
  const buttonRef = useRef<HTMLButtonElement>(null);

  /** The environment whose notifications were last requested. Without an environment, there are none. */
  const [asked, setAsked] = useState<{ competitionId: typeof competitionId }>();
  const isPlaceKnown = openId || environments;
  // The pause before a request counts as loading too. After a change from environment 5 to 6,
  // asked still holds 5, so the spinner shows until load runs for 6.
  const isComing = isFetching || !isPlaceKnown || !asked || asked.competitionId !== competitionId;

  function load() {
    // Recorded even without an environment; otherwise the spinner would never give way to the
    // message that there are no notifications.
    setAsked({ competitionId });
    if (competitionId) dispatch(loadUserNotifications(customerId, userId, competitionId));
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: another environment, or another person
  useEffect(() => {
    // Loads the notifications after a pause, so that the modules load first.
    const timer = setTimeout(load, PATIENCE);
    // On a change of environment or person, and on unmounting, a pending request is cancelled and
    // the old notifications leave the store, so they do not appear under the next environment.
    return () => {
      clearTimeout(timer);
      dispatch(clearUserNotifications());
    };
  }, [competitionId, customerId, userId]);

  // With 3 unseen in list 7, the count is 3 until toggle marks list 7, then 0. Before a list has
  // arrived both ids are null, which also gives 0.
  const count = seenList === listId ? 0 : unseen;
  function toggle() {
    // This runs on closing as well, so notifications that arrived while the menu was open are
    // marked then.
    if (listId !== null && count > 0) {
      dispatch(setUserNotificationSetAsSeen(customerId, listId));
      setSeenList(listId);
    }
    buttonRef.current?.focus();
    setIsExpanded(!isExpanded);
  }
  // A notification without an environment or a round has no address, and clicking it just closes
  // the menu.
  function open(event: UserNotificationEvent) {
    const address = addressOf(event);
    toggle();
    if (address) navigate(address);
  }
  useWayOut(toggle, { isOpen: isExpanded });

  const entries = events.map((event, place) => ({
    key: String(place),
    icon: 'info-circle',
    label: (
      <span className="HeaderNotification__label">
        <strong className="HeaderNotification__label__title">{event.title}</strong>
        <span className="HeaderNotification__label__message">{event.message}</span>
        <span className="HeaderNotification__label__date">{event.hourText}</span>
      </span>
    ),
    onClick: () => open(event),
  }));
  // Stands in for the list when it is empty. A failed request offers another attempt, which starts
  // without the pause; a refused one only says so, and clicking it closes the menu.
  const nothing =
    error.message !== undefined && !isRefused(error)
      ? { key: 'failed', icon: 'redo', label: t('vyx.ui.notificationsfailed'), onClick: load }
      : {
          key: 'none',
          label: t(isRefused(error) ? 'vyx.ui.notallowed' : 'vyx.ui.nonotifications'),
          onClick: toggle,
        };

  const name = t('vyx.ui.notifications');
  // A click outside only collapses the menu: unlike toggle, it neither marks the list as seen nor
  // moves the focus.
  return (
    <ClickOutside onClickOutside={() => setIsExpanded(false)}>
      <div className={classNames('HeaderNotification', isAppMode && 'HeaderNotification--app-mode')}>
        <button
          ref={buttonRef}
          type="button"
          className="HeaderNotification__button"
          aria-haspopup="menu"
          aria-expanded={isExpanded}
          aria-label={count ? `${name} (${count})` : name}
          onClick={toggle}
        >
          <Icon name="bell" />
          {count > 0 && <span className="HeaderNotification__notification">{count}</span>}
        </button>
        <DropdownMenu
          anchorRef={buttonRef}
          label={name}
          expanded={isExpanded}
          orientation="right"
          header={isComing && <Spinner />}
          items={isComing || entries.length ? entries : [nothing]}
        />
      </div>
    </ClickOutside>
  );
}
