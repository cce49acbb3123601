import { AUDIENCE_ENTITY_TYPES } from '~/data/audienceEntityTypes';
import { handleRequestError, type SaveNotices, save } from '../http/saves';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';

type Id = string | number;

interface NotificationText {
  language_id: string;
  /** the subject, where it is an e-mail */
  title: string;
  message: string;
}

export interface NotificationContent {
  languages: NotificationText[];
  target_audience: { entity_type_id: string; entity_id: Id }[];
  /** false keeps it as a draft */
  enable_sending: boolean;
  /** why an e-mail is sent; "custom_email" for one written by an administrator */
  email_type_id?: string;
  /** why a notification is shown; "notificacao_customizada" for one written by an administrator */
  event_id?: string;
  /** what only the administration's editor knows travels along */
  [field: string]: unknown;
}

/** An e-mail, or a notification in the application: the name of its only field says which. */
export type NotificationMessage = { email: NotificationContent } | { notification: NotificationContent };

/** The event of a message written by an administrator; about a module, it has a longer name. */
export const CUSTOM_EVENT = 'notificacao_customizada';

/** Whether there is something to send in this language. */
const isComplete = ({ title, message }: NotificationText) => Boolean(title && message);

/** What keeps a message from being saved, as the key of the text that tells it. */
export function notificationRefusal(message: NotificationMessage): string | undefined {
  const [[kind, content] = []] = Object.entries(message) as [string, NotificationContent][];
  if (!content || (kind !== 'email' && kind !== 'notification')) return 'vyx.admin.notification.noType';
  const { languages, target_audience, email_type_id, event_id = CUSTOM_EVENT } = content;
  if (!languages.some(({ title }) => title)) return 'vyx.admin.notification.noSubject';
  if (!languages.some(isComplete)) return 'vyx.admin.notification.noMessage';
  // Automatic messages go to the person of their event.
  const needsAudience =
    kind === 'email' ? email_type_id === 'custom_email' : event_id.startsWith(CUSTOM_EVENT);
  return needsAudience && !target_audience.length ? 'vyx.admin.notification.noAudience' : undefined;
}

/** Saves a message, a new one without an id, and sends it when its sending is switched on. */
export const postOrPutNotificationAsync =
  <Saved = unknown>(
    customerId: Id,
    id: Id | null,
    message: NotificationMessage,
    params: Record<string, unknown> = {},
    notices?: SaveNotices,
  ): AppThunk<Promise<Saved>> =>
  async (dispatch) => {
    const refusal = notificationRefusal(message);
    if (refusal) return handleRequestError({ message: await dispatch(translateAsync(refusal)) }, dispatch);

    const [[kind, content]] = Object.entries(message) as [[string, NotificationContent]];
    const namesPeople = content.target_audience.some(
      ({ entity_type_id }) => entity_type_id === AUDIENCE_ENTITY_TYPES.user,
    );
    const url = `/${customerId}/notificationMiddleware`;
    return dispatch(
      save<Saved>(
        {
          ...(id ? { url: `${url}/${id}`, method: 'put' } : { url, method: 'post' }),
          params: { ...params, onlyForUser: namesPeople ? 1 : 0 },
          data: {
            [kind]: {
              ...content,
              // What stays a draft may be half-written.
              languages: content.enable_sending ? content.languages.filter(isComplete) : content.languages,
            },
          },
        },
        notices,
      ),
    );
  };
