import { createSelector } from '@reduxjs/toolkit';
import { webServiceRequest } from '../http/httpClients';
import { asList, type OneOrMany } from '../legacy';
import { defineLoad } from '../loads/defineLoad';
import { clearEntity, selectEntity } from '../store/entities';
import type { AppThunk, StoreState } from '../store/store';

type Id = string | number;

interface StoredEvent {
  title: string;
  message: string;
  hourText: string;
  /** a record written as text, its keys often without quotes */
  routeParams?: unknown;
}

/** Something that a learner is told of. */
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

declare module '../store/entityBodies' {
  interface EntityBodies {
    userNotifications: NotificationsDocument;
  }
}

/** The newest of what a learner is told in an environment. The bell alone shows them. */
export const loadUserNotifications = defineLoad({
  entity: 'userNotifications',
  request: (customerId: Id, userId: Id, competitionId: Id, pageNumber = 1, pageSize = 15) => ({
    service: webServiceRequest,
    shouldCamelizeKeys: false,
    url: '/getUserNotifications.aspx',
    // The bell tells of a failure itself.
    isPersistent: true,
    params: { customerId, userId, competitionId, pageNumber, pageSize, returnFormat: 'json' },
  }),
});

export const clearUserNotifications = () => clearEntity('userNotifications');

/** Runs in the background: after a failure the number is back at the next visit. */
export const setUserNotificationSetAsSeen =
  (customerId: Id, notificationId: Id): AppThunk =>
  (_, getState) => {
    const params = { customerId, notificationId, returnFormat: 'json' };
    webServiceRequest({ url: '/setNotificationAsSeen.aspx', params, writes: true }, getState).catch(
      console.warn,
    );
  };

const selectList = (state: StoreState) =>
  selectEntity(state, 'userNotifications').ROOT?.NOTIFICATIONS?.NOTIFICATION;

export const selectUnseenNotificationCount = (state: StoreState) =>
  Number(selectList(state)?.totalOfEvents) || 0;
export const selectNotificationListId = (state: StoreState) => selectList(state)?.id ?? null;

function readRoute(text: unknown): UserNotificationEvent['routeParams'] {
  if (typeof text !== 'string') return (text as UserNotificationEvent['routeParams']) ?? undefined;
  try {
    return JSON.parse(text.replace(/['"]?(\w+)['"]?\s*:/g, '"$1": '));
  } catch {
    return;
  }
}

export const selectNotificationEvents = createSelector([selectList], (list): UserNotificationEvent[] =>
  asList(list?.EVENTS?.EVENT).map((event) => ({ ...event, routeParams: readRoute(event.routeParams) })),
);
