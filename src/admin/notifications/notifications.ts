import { failedResponseOf } from '~/core/http/apiError';
import { apiRequest } from '~/core/http/httpClients';
import { query } from '~/core/http/queries';
import { handleRequestError } from '~/core/http/saves';
import {
  type NotificationContent,
  type NotificationMessage,
  postOrPutNotificationAsync,
} from '~/core/notifications/notificationMessages';
import type { AppThunk } from '~/core/store/store';
import { MAX_TAKE } from '~/data/listConstants';

type Id = string | number;
type MessageKind = 'email' | 'notification';

/** A message as its list shows it. */
export interface NotificationRow {
  id: number;
  type_message: MessageKind;
  /** the same for people: a notification is shown in the application */
  type_message2: 'email' | 'app';
  status: string;
  registration_date: string;
  last_send_date: string | null;
  languages: NotificationContent['languages'];
  subject: string;
}

const DRAFT = 'Rascunho';

const readRow = (row: Omit<NotificationRow, 'type_message2'>): NotificationRow => ({
  ...row,
  type_message2: row.type_message === 'notification' ? 'app' : row.type_message,
  registration_date: row.status === DRAFT ? '-' : row.registration_date,
  status: row.status === 'Automatico' ? 'Padrão do sistema' : row.status,
});

interface NotificationFilters {
  message?: '' | MessageKind;
  status?: 'all' | 'rascunho' | 'enviando' | 'enviado' | 'automatico';
  /** what an e-mail is sent for */
  type?: string;
  active?: 'active' | 'inactive' | 'all';
}

const addressOf = (customerId: Id, ...parts: Id[]) =>
  ['', customerId, 'notificationMiddleware', ...parts].join('/');

export const loadNotificationsAsync =
  (
    customerId: Id,
    { message = '', status = 'all', type = '', active = 'active' }: NotificationFilters = {},
  ): AppThunk<Promise<NotificationRow[]>> =>
  async (dispatch) => {
    const { results = [] } = await dispatch(
      query<{ results?: NotificationRow[] }>({
        url: addressOf(customerId),
        params: { typeMessage: message, status, type, skip: 0, take: 999, active },
      }),
    );
    return results.map(readRow);
  };

export const loadNotificationAsync = (customerId: Id, id: Id, typeMessage: MessageKind) =>
  query<NotificationContent>({ url: addressOf(customerId, id), params: { typeMessage } });

/** One person whom a message was sent to; each row has the message's totals, too. */
interface NotificationLogRow {
  name: string;
  email: string;
  status: string;
  send_date: string | null;
  total_of_messages: number;
  total_sent: number;
  total_of_awaiting_sending: number;
  total_failure: number;
}

/** Whom a message has reached; nobody where it has no log, or none that this administrator may see. */
export const loadNotificationLogAsync =
  (customerId: Id, id: Id, typeMessage: MessageKind): AppThunk<Promise<NotificationLogRow[]>> =>
  async (dispatch, getState) => {
    try {
      const { data } = await apiRequest<{ results?: NotificationLogRow[] }>(
        { url: addressOf(customerId, id, 'log'), params: { typeMessage, skip: 0, take: MAX_TAKE } },
        getState,
      );
      return data.results ?? [];
    } catch (error) {
      if ([403, 404].includes(failedResponseOf(error).status ?? 0)) return [];
      return handleRequestError(error, dispatch, 'vyx.ui.loadfailed');
    }
  };

const AUDIENCE_LISTS = [
  'competitionIds',
  'groupIds',
  'trackIds',
  'roundIds',
  'userIds',
  'attemptStatusIds',
] as const;

interface NotificationAudienceQuery extends Partial<Record<(typeof AUDIENCE_LISTS)[number], Id[]>> {
  skip?: number;
  take?: number;
  search?: string;
}

export interface NotificationRecipient {
  user_id: number;
  name: string;
  email: string;
}

/** The people whom a message with this audience would reach. */
export const loadNotificationAudienceAsync =
  (
    customerId: Id,
    typeMessageId: MessageKind,
    { skip, take = MAX_TAKE, search, ...lists }: NotificationAudienceQuery,
  ): AppThunk<Promise<NotificationRecipient[]>> =>
  async (dispatch) => {
    const { results = [] } = await dispatch(
      query<{ results?: NotificationRecipient[] }>({
        url: addressOf(customerId, 'audienceV2'),
        method: 'post',
        writes: false,
        params: { typeMessageId, skip, take, search },
        // The service tells a list that was left empty by its null.
        data: Object.fromEntries(
          AUDIENCE_LISTS.map((name) => [name, lists[name]?.length ? lists[name] : null]),
        ),
      }),
    );
    return results;
  };

function switchedOn(message: NotificationMessage): NotificationMessage {
  const [[kind, content]] = Object.entries(message) as [[MessageKind, NotificationContent]];
  return { [kind]: { ...content, enable_sending: true } } as NotificationMessage;
}

/** Saves a message that exists already and sends it to its audience. */
export const sendNotificationAsync =
  (
    customerId: Id,
    id: Id | null,
    message: NotificationMessage,
    params?: Record<string, unknown>,
  ): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    if (!id) throw new Error('Notification id is required');
    return dispatch(postOrPutNotificationAsync(customerId, id, switchedOn(message), params));
  };

/** The same, to the administrator alone. */
export const sendNotificationTestAsync = (customerId: Id, id: Id | null, message: NotificationMessage) =>
  sendNotificationAsync(customerId, id, message, { test: true });
