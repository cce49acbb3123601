import { mapValues } from 'es-toolkit';
import { failedResponseOf } from '~/core/http/apiError';
import { apiRequest } from '~/core/http/httpClients';
import type { NotificationContent } from '~/core/notifications/notificationMessages';
import { defineLoad } from '~/core/requests/defineLoad';
import { query } from '~/core/requests/queries';
import { defineEntityShape } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { AUDIENCE_ENTITY_TYPES } from '~/data/audienceEntityTypes';
import { MAX_TAKE } from '~/data/listConstants';

type Id = string | number;
export type MessageKind = 'email' | 'notification';

interface NotificationRow {
  id: number;
  type_message: MessageKind;
  status: string;
  registration_date: string;
  last_send_date: string | null;
  languages?: NotificationContent['languages'] | null;
  subject: string;
}

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    notificationMessage: ResultBody<NotificationContent>;
    notificationMessages: ListBody<NotificationRow>;
    notificationLog: ListBody<NotificationLogRow>;
    emailVaribles: ListBody<{ variable: string }>;
  }
}

// The service sends a message, and the list of messages, without the usual `result` or `results` around them.
defineEntityShape('notificationMessage', {
  read: (body) => ({ result: body }),
});
defineEntityShape('notificationMessages', {
  read: (body) => (Array.isArray(body) ? { results: body } : body),
});

const DRAFT = 'Rascunho';

/** Makes a row of the list from a message. */
export const readRow = (row: NotificationRow) => ({
  ...row,
  /** shown type: "app" stands for a notification within the application */
  type_message2: row.type_message === 'notification' ? 'app' : row.type_message,
  registration_date: row.status === DRAFT ? '-' : row.registration_date,
  status: row.status === 'Automatico' ? 'Padrão do sistema' : row.status,
  subject: row.languages?.find(({ language_id }) => language_id === 'pt-BR')?.title || row.subject,
});

interface NotificationFilters {
  message?: string;
  status?: string;
  /** id of an e-mail type */
  type?: string;
  active?: string;
}

const addressOf = (customerId: Id, ...parts: Id[]) =>
  ['', customerId, 'notificationMiddleware', ...parts].join('/');

export const loadNotifications = defineLoad({
  entity: 'notificationMessages',
  request: (
    customerId: string,
    { message = '', status = 'all', type = '', active = 'active' }: NotificationFilters = {},
  ) => ({
    url: addressOf(customerId),
    params: { typeMessage: message, status, type, skip: 0, take: 999, active },
    shouldCamelizeKeys: false,
  }),
});

export const loadNotificationMessage = defineLoad({
  entity: 'notificationMessage',
  request: (customerId: string, id: string, typeMessage: string) => ({
    url: addressOf(customerId, id),
    params: { typeMessage },
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

/** Loads the variables that the service replaces in e-mails of a type. */
export const loadEmailTypeVariables = defineLoad({
  entity: 'emailVaribles',
  request: (emailTypeId: string) => ({
    url: `/emailTypeVariables/${emailTypeId}`,
    params: { emailTypeId, decentralizedManagementFilterTypeKeys: 'Editable' },
  }),
});

/** A person to whom a message was sent. Each row repeats the totals of the message. */
export interface NotificationLogRow {
  name: string;
  email: string;
  status: string;
  send_date: string | null;
  total_of_messages: number;
  total_sent: number;
  total_of_awaiting_sending: number;
  total_failure: number;
}

export const loadNotificationSendLog = defineLoad({
  entity: 'notificationLog',
  request: (customerId: string, id: Id, typeMessage: MessageKind) => ({
    url: addressOf(customerId, id, 'log'),
    params: { typeMessage, skip: 0, take: MAX_TAKE },
    shouldCamelizeKeys: false,
    shouldUseOfflineData: false,
  }),
});

export const countersOf = ([row]: NotificationLogRow[]) => ({
  totalOfMessages: Math.round(row?.total_of_messages ?? 0),
  totalSent: Math.round(row?.total_sent ?? 0),
  totalAwaitingSending: Math.round(row?.total_of_awaiting_sending ?? 0),
  totalFailure: Math.round(row?.total_failure ?? 0),
});

/** Loads how many messages were sent. All numbers are 0 without a log or without the right to see it. */
export const fetchCounters =
  (customerId: string, id: Id, typeMessage: MessageKind): AppThunk<Promise<ReturnType<typeof countersOf>>> =>
  async (_, getState) => {
    const { url, params } = loadNotificationSendLog(customerId, id, typeMessage).options();
    try {
      const { data } = await apiRequest<{ results?: NotificationLogRow[] }>({ url, params }, getState);
      return countersOf(data.results ?? []);
    } catch (error) {
      if ([403, 404].includes(failedResponseOf(error).status ?? 0)) return countersOf([]);
      throw error;
    }
  };

/** The service expects an audience as several lists of ids, one for each of these types of records. */
const AUDIENCE_LISTS = {
  competitionIds: AUDIENCE_ENTITY_TYPES.competition,
  groupIds: AUDIENCE_ENTITY_TYPES.group,
  trackIds: AUDIENCE_ENTITY_TYPES.track,
  roundIds: AUDIENCE_ENTITY_TYPES.round,
  userIds: AUDIENCE_ENTITY_TYPES.user,
  attemptStatusIds: AUDIENCE_ENTITY_TYPES.attemptStatus,
};

export interface NotificationRecipient {
  user_id: number;
  name: string;
  email: string;
}

/** Finds the people whom a message to this audience would reach. */
export const findRecipients = (
  customerId: string,
  typeMessageId: MessageKind,
  audience: NotificationContent['target_audience'],
) =>
  query<{ results?: NotificationRecipient[] }>(
    {
      url: addressOf(customerId, 'audienceV2'),
      method: 'post',
      writes: false,
      params: { typeMessageId, take: MAX_TAKE },
      data: mapValues(AUDIENCE_LISTS, (type) => {
        const ids = audience.filter((one) => one.entity_type_id === type).map((one) => one.entity_id);
        // The service expects null instead of an empty list.
        return ids.length ? ids : null;
      }),
    },
    { silent: true },
  );
