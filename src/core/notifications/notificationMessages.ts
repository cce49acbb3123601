import { AUDIENCE_ENTITY_TYPES } from '~/data/audienceEntityTypes';
import { handleRequestError, type SaveNotices, save } from '../requests/saves';
import type { AppThunk } from '../store/store';
import { translateAsync } from '../translation/translate';

type Id = string | number;

interface NotificationText {
  language_id: string;
  /** subject of an e-mail, title of a notification */
  title: string;
  message: string;
}

export interface NotificationContent {
  languages: NotificationText[];
  target_audience: { entity_type_id: string; entity_id: Id }[];
  /** false for a draft */
  enable_sending: boolean;
  /** reason for an e-mail; "custom_email" if an administrator wrote it */
  email_type_id?: string;
  /** event behind a notification; "notificacao_customizada" if an administrator wrote it */
  event_id?: string | null;
  /** further fields of the editor, which are saved unchanged */
  [field: string]: unknown;
}

/** An e-mail or a notification. The name of the only field tells which. */
export type NotificationMessage = { email: NotificationContent } | { notification: NotificationContent };

/**
 * Event name of messages that administrators write themselves. Messages about a module have an event name
 * that only begins with this text.
 */
export const CUSTOM_EVENT = 'notificacao_customizada';

const isComplete = ({ title, message }: NotificationText) => Boolean(title && message);

/** Returns the label key of the reason why a message can't be saved. */
export function notificationRefusal(message: NotificationMessage): string | undefined {
  const [[kind, content] = []] = Object.entries(message) as [string, NotificationContent][];
  if (!content || (kind !== 'email' && kind !== 'notification')) return 'vyx.admin.notification.noType';
  const { languages, target_audience, email_type_id, event_id } = content;
  if (!languages.some(({ title }) => title)) return 'vyx.admin.notification.noSubject';
  if (!languages.some(isComplete)) return 'vyx.admin.notification.noMessage';
  // Only messages that administrators write need an audience. Automatic ones go to the person whom the event
  // is about.
  const needsAudience =
    kind === 'email' ? email_type_id === 'custom_email' : (event_id || CUSTOM_EVENT).startsWith(CUSTOM_EVENT);
  return needsAudience && !target_audience.length ? 'vyx.admin.notification.noAudience' : undefined;
}

/** Creates or updates a message. The service stores drafts and sends all other messages. */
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
              // A draft keeps unfinished texts, which are left out when the message is sent.
              languages: content.enable_sending ? content.languages.filter(isComplete) : content.languages,
            },
          },
        },
        notices,
      ),
    );
  };
