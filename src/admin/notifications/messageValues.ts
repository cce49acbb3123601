import {
  CUSTOM_EVENT,
  type NotificationContent,
  type NotificationMessage,
  notificationRefusal,
} from '~/core/notifications/notificationMessages';
import { plainText } from '~/core/texts/texts';
import { isSame } from '../kit/form/isSame';
import type { MessageKind } from './notifications';

type Texts = NotificationContent['languages'];

export interface MessageValues extends NotificationContent {
  notificationId?: number;
  typeMessage: MessageKind;
  /**
   * texts typed before people switched between e-mail and notification, kept until the first save in case
   * they switch back
   */
  otherTexts: Texts;
  /** people to whom the next save sends the message; null if it only stores the message */
  sending: 'all' | 'test' | null;
  /**
   * the message as its sender has seen it; if another administrator has changed the message since then, it is
   * not sent
   */
  seen: ReturnType<typeof whatIsSent> | null;
}

/** The parts of a message that people check before sending it. */
export const whatIsSent = ({ sending, languages, target_audience }: MessageValues) => ({
  sending,
  languages,
  target_audience,
});

export const LANGUAGES = [
  { id: 'pt-BR', label: 'vyx.admin.notificattionFormMessage.pt' },
  { id: 'en-US', label: 'vyx.admin.notificattionFormMessage.en' },
  { id: 'es-ES', label: 'vyx.admin.notificattionFormMessage.es' },
];

/** Adds empty texts for languages that have none. */
const withAllLanguages = (texts: Texts = []): Texts => [
  ...texts,
  ...LANGUAGES.filter(({ id }) => !texts.some(({ language_id }) => language_id === id)).map(({ id }) => ({
    language_id: id,
    title: '',
    message: '',
  })),
];

const CUSTOM = ['custom_email', CUSTOM_EVENT];

/**
 * Whether a message is written and sent by administrators. Other messages are sent automatically at an event,
 * which they name.
 */
export const isCustom = ({ email_type_id, event_id }: Partial<NotificationContent>) =>
  CUSTOM.includes(email_type_id || event_id || CUSTOM_EVENT);

const kindOf = (typeMessage?: string): MessageKind =>
  typeMessage === 'notification' ? 'notification' : 'email';

/** Reads a stored message. The address has its id and kind, because not every record contains them. */
export function readMessage(
  content: NotificationContent,
  _: unknown,
  { notificationId, typeMessage }: Record<string, string>,
): MessageValues {
  return {
    ...content,
    notificationId: notificationId ? Number(notificationId) : undefined,
    typeMessage: kindOf(typeMessage),
    target_audience: content.target_audience ?? [],
    // Saving a message that was sent once must not send it again.
    enable_sending: content.enable_sending && !isCustom(content),
    languages: withAllLanguages(content.languages ?? []),
    otherTexts: [],
    sending: null,
    seen: null,
  };
}

export const newMessage = (typeMessage?: string): Partial<MessageValues> => ({
  typeMessage: kindOf(typeMessage),
  languages: withAllLanguages(),
  otherTexts: withAllLanguages(),
  target_audience: [],
  enable_sending: false,
  status: true,
  sending: null,
  seen: null,
});

const NEW_CONTENT = {
  email: {
    email_id: null,
    email_type_id: 'custom_email',
    name: '',
    subject: '',
    message: '',
    is_html: true,
    require_approval: false,
  },
  notification: { title: '', message: '', event_id: CUSTOM_EVENT, url: '', action: '' },
};

/** A text counts as written if it only holds a picture or a video. */
const isWritten = (markup: string) => Boolean(plainText(markup)) || /<(img|video|iframe)\b/i.test(markup);

/** The message as it is stored. Markup that the text editor leaves behind in an emptied text is removed. */
export function contentOf(values: MessageValues, userId: string | number): NotificationContent {
  const { typeMessage, notificationId, otherTexts, sending, seen, ...own } = values;
  const isEmail = typeMessage === 'email';
  const content: NotificationContent = {
    ...(!notificationId && NEW_CONTENT[typeMessage]),
    ...own,
    languages: values.languages
      .map((text) => ({ ...text, message: isWritten(text.message) ? text.message : '' }))
      .filter(({ title, message }) => title || message),
  };
  if (isEmail) content.name = content.subject;
  else if (!notificationId) {
    content.sender_user_id = Number(userId);
    delete content.status;
  }
  if (isCustom(content)) content.enable_sending = sending !== null;
  return content;
}

const INCOMPLETE: Record<string, string> = {
  'pt-BR': 'vyx.admin.notificattionFormMessage.incompletePt',
  'en-US': 'vyx.admin.notificattionFormMessage.incompleteEn',
  'es-ES': 'vyx.admin.notificattionFormMessage.incompleteEs',
};

/**
 * Translation key of a warning about a text that lacks its title or its body. Drafts may have such texts,
 * sent messages may not.
 */
export function halfWritten({ languages }: Pick<NotificationContent, 'languages'>): string | undefined {
  const half = languages.find(({ title, message }) => Boolean(title.trim()) !== Boolean(message));
  return half && INCOMPLETE[half.language_id];
}

/** Translation key of the reason why a message cannot be saved or sent. */
export function messageFault(values: MessageValues): string | undefined {
  const content = contentOf(values, 0);
  const { seen } = values;
  if (seen && !isSame(seen, whatIsSent(values))) return 'vyx.admin.notificationModal.changedMeanwhile';
  return (
    notificationRefusal({ [values.typeMessage]: content } as unknown as NotificationMessage) ??
    (content.enable_sending ? halfWritten(content) : undefined)
  );
}
