import type { NotificationContent } from '../../src/core/notifications/notificationMessages';
import { AUDIENCE_ENTITY_TYPES } from '../../src/data/audienceEntityTypes';
import type { Instance } from './instance';
import { type Person, presentPeople } from './people';
import { memberOf } from './standings';
import { nextId, sendMail, type World } from './world';

type Id = string | number;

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

/** What somebody has to match, by the kind of thing that is named; without any ids it does not count. */
export type Audience = Partial<Record<keyof typeof AUDIENCE_ENTITY_TYPES, Id[] | null>>;

const isNamed = (ids: Id[], id: Id) => ids.some((named) => String(named) === String(id));

/** Whether somebody takes part where one of these things is. */
const MATCHES: Record<keyof Audience, (instance: Instance, person: Person, ids: Id[]) => boolean> = {
  user: (_, { user_id }, ids) => isNamed(ids, user_id),
  group: (_, { groups }, ids) => groups.some(({ group_id }) => isNamed(ids, group_id)),
  competition: ({ environments }, person, ids) =>
    environments.some(
      (environment) => isNamed(ids, environment.record.competition_id) && memberOf(environment, person),
    ),
  track: ({ environments }, person, ids) =>
    environments.some(
      (environment) =>
        environment.tracks.some(({ record }) => isNamed(ids, record.track_id)) &&
        memberOf(environment, person),
    ),
  round: ({ environments }, person, ids) =>
    environments.some(
      (environment) =>
        environment.tracks.some(({ rounds }) => rounds.some(({ round_id }) => isNamed(ids, round_id))) &&
        memberOf(environment, person),
    ),
  attemptStatus: ({ attempts }, { user_id }, ids) =>
    attempts.some((attempt) => attempt.user_id === user_id && isNamed(ids, attempt.status_id)),
};

/** Everybody who matches all that an audience asks for. */
export function peopleIn(instance: Instance, audience: Audience): Person[] {
  const asked = Object.entries(audience).filter(([, ids]) => ids?.length) as [keyof Audience, Id[]][];
  if (!asked.length) return [];
  return presentPeople(instance).filter((person) =>
    asked.every(([kind, ids]) => MATCHES[kind](instance, person, ids)),
  );
}

export function audienceOf({ target_audience }: NotificationContent): Audience {
  const kinds = Object.entries(AUDIENCE_ENTITY_TYPES) as [keyof Audience, string][];
  return Object.fromEntries(
    kinds.map(([kind, code]) => [
      kind,
      target_audience
        .filter(({ entity_type_id }) => entity_type_id === code)
        .map(({ entity_id }) => entity_id),
    ]),
  );
}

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
    deliver(world, message, tester ? [tester] : peopleIn(instance, audienceOf(content)), now);
    if (!tester) Object.assign(message, { status: 'Enviado', last_send_date: now.toISOString() });
  }
  return message;
}
