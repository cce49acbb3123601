import type { NotificationContent } from '../../src/core/notifications/notificationMessages';
import { peopleMatching } from './criteria';
import type { Instance } from './instance';
import type { Person } from './people';
import { nextId, sendMail, type World } from './world';

/** An e-mail or a notification that an administrator wrote, or somebody's mention of a colleague. */
export interface Message {
  message_id: number;
  kind: 'email' | 'notification';
  content: NotificationContent;
  status: 'Rascunho' | 'Enviado' | 'Automatico';
  registration_date: string;
  last_send_date: string | null;
  /** everybody whom it has reached */
  recipients: { user_id: number; sent_at: string }[];
}

/** Everybody who matches all that a message asks for; one that asks for nothing reaches nobody. */
export const peopleIn = (instance: Instance, audience: NotificationContent['target_audience']) =>
  audience.length ? peopleMatching(instance, { add: audience }) : [];

/** The words for somebody: in their language, or the first there are. */
export const wordsFor = ({ languages }: NotificationContent, { language_id }: Person) =>
  languages.find((words) => words.language_id === language_id) ?? languages[0];

function deliver(world: World, message: Message, people: Person[], now: Date) {
  const sent_at = now.toISOString();
  message.recipients.push(...people.map(({ user_id }) => ({ user_id, sent_at })));
  if (message.kind === 'notification') return;
  for (const person of people) {
    const words = wordsFor(message.content, person);
    if (words && person.email)
      sendMail(world, { to: person.email, subject: words.title, text: words.message }, now);
  }
}

interface Saving {
  world: World;
  instance: Instance;
  now: Date;
  /** who alone gets it, to see how it looks */
  tester?: Person;
}

/** Keeps what a message has become, and sends it when it is to be sent. */
export function saveMessage(
  { world, instance, now, tester }: Saving,
  { kind, content }: Pick<Message, 'kind' | 'content'>,
  existing?: Message,
): Message {
  const message = existing ?? {
    message_id: nextId(world),
    kind,
    content,
    status: 'Rascunho',
    registration_date: now.toISOString(),
    last_send_date: null,
    recipients: [],
  };
  if (!existing) instance.messages.push(message);
  message.content = content;
  if (content.enable_sending && message.status !== 'Automatico') {
    deliver(world, message, tester ? [tester] : peopleIn(instance, content.target_audience), now);
    if (!tester) Object.assign(message, { status: 'Enviado', last_send_date: now.toISOString() });
  }
  return message;
}
