import { escape as escapeMarkup, isEqual } from 'es-toolkit';
import type { NotificationContent } from '../../src/core/notifications/notificationMessages';
import { refuse } from '../kit/refusal';
import { peopleMatching } from './criteria';
import type { Instance } from './instance';
import { accountOf, type Person, presentPeople } from './people';
import type { Right } from './permissions';
import { reachOf } from './reach';
import { hasRight } from './rights';
import { nextId, sendMail, type World } from './world';

/** An e-mail or a notification. */
export interface Message {
  message_id: number;
  kind: 'email' | 'notification';
  content: NotificationContent;
  /** Sent by the platform after an event, never by hand. */
  isAutomatic?: boolean;
  registration_date: string;
  /** People who were sent the message, including those who got it as a test. */
  recipients: Recipient[];
}

interface Recipient {
  user_id: number;
  /**
   * When the recipient gets the message. The service sends a message to a few people each second, so the last
   * ones wait longer.
   */
  sent_at: string;
  hasFailed?: boolean;
  /** Texts of a notification at the time of sending, because administrators may change the message later. */
  languages?: NotificationContent['languages'];
}

const EACH_SECOND = 5;
/** E-mails to this address always fail. */
const FULL_MAILBOX = 'vitor@aurora.example';

/** People who match all criteria of a message; nobody if there are no criteria. */
export const peopleIn = (instance: Instance, audience: NotificationContent['target_audience']) =>
  audience.length ? peopleMatching(instance, { add: audience }) : [];

/** Texts of a message in this language, or in its first one. */
const wordsFor = ({ languages }: NotificationContent, languageId: string) =>
  languages.find(({ language_id }) => language_id === languageId) ?? languages[0];

type Values = Record<string, string>;

const personalValues = (instance: Instance, { name, login, email }: Person): Values => ({
  '[NOME]': name,
  '[LOGIN]': login,
  '[EMAIL]': email ?? '',
  '[EMPRESA]': instance.name,
});

const fill = (text: string, values: Values) =>
  text.replace(/\[[A-Z]+\]/g, (variable) => values[variable] ?? variable);

/** Texts in the recipient's language, with placeholders filled in. Values in HTML e-mails are escaped. */
export function wordsOf(
  instance: Instance,
  { kind, content }: Pick<Message, 'kind' | 'content'>,
  person: Pick<Person, 'language_id'> & Partial<Person>,
  own: Values = {},
) {
  const { title = '', message = '' } = wordsFor(content, person.language_id) ?? {};
  const values = { ...(person.name && personalValues(instance, person as Person)), ...own };
  const isMarkup = kind === 'email' && content.is_html !== false;
  const safe = isMarkup
    ? Object.fromEntries(Object.entries(values).map(([name, value]) => [name, escapeMarkup(value)]))
    : values;
  return { title: fill(title, values), message: fill(message, safe) };
}

interface Moment {
  world: World;
  instance: Instance;
  now: Date;
}

function deliver({ world, instance, now }: Moment, message: Message, people: Person[]) {
  for (const [place, person] of people.entries()) {
    const at = new Date(now.getTime() + (1 + Math.floor(place / EACH_SECOND)) * 1000);
    const isEmail = message.kind === 'email';
    const hasFailed = isEmail && (!person.email || person.email === FULL_MAILBOX);
    const languages = isEmail ? undefined : message.content.languages;
    message.recipients.push({ user_id: person.user_id, sent_at: at.toISOString(), hasFailed, languages });
    if (!isEmail || !person.email || hasFailed) continue;
    const { title, message: text } = wordsOf(instance, message, person);
    sendMail(world, { to: person.email, subject: title, text }, at);
  }
}

export const automaticMessage = ({ messages }: Instance, type: string) =>
  messages.find(
    ({ isAutomatic, content }) => isAutomatic && [content.email_type_id, content.event_id].includes(type),
  );

/**
 * Sends an automatic e-mail, unless administrators have switched it off. Inactive and deleted people get
 * none.
 */
export function sendAutomatic(
  { world, instance, now }: Moment,
  type: string,
  to: Person | string,
  values: Values = {},
) {
  const message = automaticMessage(instance, type);
  if (!message || message.content.status === false || !message.content.enable_sending) return;
  if (typeof to !== 'string' && (!to.status || accountOf(instance, to).in_bin)) return;
  const person = typeof to === 'string' ? { language_id: 'pt-BR' as const } : to;
  const address = typeof to === 'string' ? to : to.email;
  if (!address) return;
  const { title, message: text } = wordsOf(instance, message, person, values);
  if (typeof to !== 'string') message.recipients.push({ user_id: to.user_id, sent_at: now.toISOString() });
  sendMail(world, { to: address, subject: title, text }, now);
}

/**
 * Sends an automatic e-mail about something that `author` has done to the other administrators with a right,
 * if they look after the author's groups.
 */
export function tellAdministrators(
  moment: Moment,
  right: Right,
  type: string,
  author: Person,
  values: Values = {},
) {
  const { instance } = moment;
  const administrators = presentPeople(instance).filter(
    (one) => one !== author && hasRight(instance, one, right) && reachOf(instance, one, right)(author.groups),
  );
  for (const one of administrators) sendAutomatic(moment, type, one, { '[AUTOR]': author.name, ...values });
}

/** Makes a change to a person's data, and tells the person if the name, login, e-mail or document is new. */
export function changeData(moment: Moment, person: Person, change: () => void) {
  const dataOf = ({ name, login, email, document }: Person) => [name, login, email ?? '', document ?? ''];
  const before = dataOf(person);
  change();
  if (!isEqual(dataOf(person), before)) sendAutomatic(moment, 'update_of_the_user_personal_data', person);
}

export function countsOf({ recipients }: Message, now: Date) {
  const isWaiting = ({ sent_at }: Recipient) => new Date(sent_at) > now;
  const waiting = recipients.filter(isWaiting).length;
  const failed = recipients.filter((one) => one.hasFailed && !isWaiting(one)).length;
  return { all: recipients.length, waiting, failed, sent: recipients.length - waiting - failed };
}

export function statusOf(message: Message, now: Date) {
  if (message.isAutomatic) return 'Automatico';
  const { all, waiting, sent } = countsOf(message, now);
  if (!all) return 'Rascunho';
  if (waiting) return 'Enviando';
  return sent ? 'Enviado' : 'Falhou';
}

interface Saving extends Moment {
  /** Recipients, if the message is to be sent. */
  people: Person[];
}

/** Stores a message, and sends it if `enable_sending` is set. */
export function saveMessage(
  { people, ...moment }: Saving,
  { kind, content }: Pick<Message, 'kind' | 'content'>,
  existing?: Message,
): Message {
  const { world, instance, now } = moment;
  const isSent = content.enable_sending && !existing?.isAutomatic;
  if (isSent && existing && countsOf(existing, now).waiting)
    throw refuse(409, 'Esta mensagem ainda está sendo enviada.');
  const message: Message = existing ?? {
    message_id: nextId(world),
    kind,
    content,
    registration_date: now.toISOString(),
    recipients: [],
  };
  if (!existing) instance.messages.push(message);
  message.content = content;
  if (isSent) deliver(moment, message, people);
  return message;
}
