/*
 * Loads a person's notifications for one environment, keeps the raw document in the store and
 * derives the count, the list id and the events from it. The selectors start from the same nested
 * node and tolerate its absence. Marking as seen only informs the service and leaves the stored
 * document as it is.
 */
import { createSelector } from '@reduxjs/toolkit';
import { webServiceRequest } from '~/core/http/httpClients';
import { asList, type OneOrMany } from '~/core/legacy';
import { defineLoad } from '~/core/requests/defineLoad';
import { clearEntity, selectEntity } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';

type Id = string | number;

interface StoredEvent {
  title: string;
  message: string;
  hourText: string;
  /** ids of the page to open, as JSON text whose keys often lack their quotes */
  routeParams?: unknown;
}

/**
 * An event as the interface uses it, with `routeParams` already parsed.
 */
export interface UserNotificationEvent extends Omit<StoredEvent, 'routeParams'> {
  routeParams?: { competitionId?: Id; roundId?: Id; attemptId?: Id };
}

interface NotificationsDocument {
  ROOT?: {
    NOTIFICATIONS?: {
      NOTIFICATION?: { id?: Id; totalOfEvents?: Id; EVENTS?: { EVENT?: OneOrMany<StoredEvent> } };
    };
  };
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    userNotifications: NotificationsDocument;
  }
}

export const loadUserNotifications = defineLoad({
  entity: 'userNotifications',
  request: (customerId: Id, userId: Id, competitionId: Id, pageNumber = 1, pageSize = 15) => ({
    service: webServiceRequest,
    shouldCamelizeKeys: false,
    url: '/getUserNotifications.aspx',
    // Repeats a failed request without showing notices, because the bell in the page's header tells of the
    // failure.
    isPersistent: true,
    params: { customerId, userId, competitionId, pageNumber, pageSize, returnFormat: 'json' },
  }),
});

export const clearUserNotifications = () => clearEntity('userNotifications');

/**
 * Marks notifications as seen, in the background. After a failure, they count as new again at the next visit.
 */
export const setUserNotificationSetAsSeen =
  (customerId: Id, notificationId: Id): AppThunk =>
  (_, getState) => {
    const params = { customerId, notificationId, returnFormat: 'json' };
    // The promise is not returned, so callers can't wait for it, and a failure only reaches the
    // console.
    webServiceRequest({ url: '/setNotificationAsSeen.aspx', params, writes: true }, getState).catch(
      console.warn,
    );
  };

const selectList = (state: StoreState) =>
  selectEntity(state, 'userNotifications').ROOT?.NOTIFICATIONS?.NOTIFICATION;

/**
 * The total may come as text: "7" gives 7. A missing or unreadable total gives NaN, which becomes
 * 0.
 */
export const selectUnseenNotificationCount = (state: StoreState) =>
  Number(selectList(state)?.totalOfEvents) || 0;
export const selectNotificationListId = (state: StoreState) => selectList(state)?.id ?? null;

/**
 * Turns the stored route into an object, or undefined if there is none or it can't be parsed. The
 * event itself remains in the list either way.
 */
function readRoute(text: unknown): UserNotificationEvent['routeParams'] {
  // A value that is not text passes through unchanged, except that null becomes undefined.
  if (typeof text !== 'string') return (text as UserNotificationEvent['routeParams']) ?? undefined;
  try {
    // Puts double quotes around each key, whether it had single, double or no quotes: {roundId:
    // 12} becomes {"roundId": 12}. Values are not requoted, so text in single quotes still fails
    // to parse.
    return JSON.parse(text.replace(/['"]?(\w+)['"]?\s*:/g, '"$1": '));
  } catch {
    return;
  }
}

/**
 * Memoized on the list node, because mapping creates new objects. While the node is the same,
 * callers get the same array and don't render again.
 */
export const selectNotificationEvents = createSelector([selectList], (list): UserNotificationEvent[] =>
  asList(list?.EVENTS?.EVENT).map((event) => ({ ...event, routeParams: readRoute(event.routeParams) })),
);
