import type { NotificationContent } from '../../src/core/notifications/notificationMessages';
import { AUDIENCE_ENTITY_TYPES, type AudienceEntity } from '../../src/data/audienceEntityTypes';
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { type Message, peopleIn, saveMessage } from '../world/messages';
import { findPerson, type Person } from '../world/people';
import { hasRight } from '../world/rights';
import { findRound } from '../world/rounds';
import { memberOf } from '../world/standings';

const MENTION = 'notificacao_customizada_rodada';

function named({ instance, param }: Call): Message {
  const message = instance.messages.find(({ message_id }) => String(message_id) === param('messageId'));
  if (!message) throw nothingFound();
  return message;
}

function sentBody(call: Call): Pick<Message, 'kind' | 'content'> {
  const { email, notification } = call.body<Partial<Record<Message['kind'], NotificationContent>>>();
  const content = notification ?? email;
  if (!content?.languages.length) throw refuse(400, 'A mensagem está vazia.');
  return { kind: notification ? 'notification' : 'email', content };
}

/** Learners write to colleagues of their own environment, one by one, about a module. */
function isMention({ instance, person }: Call, { kind, content }: ReturnType<typeof sentBody>): boolean {
  const { event_id, round_id, sender_user_id, target_audience } = content;
  if (kind !== 'notification' || event_id !== MENTION || sender_user_id !== person.user_id) return false;
  const { environment } = findRound(instance, String(round_id));
  const isThere = (one: Person) => memberOf(environment, one) !== undefined;
  return (
    isThere(person) &&
    target_audience.every(
      ({ entity_type_id, entity_id }) =>
        entity_type_id === AUDIENCE_ENTITY_TYPES.user && isThere(findPerson(instance, entity_id)),
    )
  );
}

function keep(call: Call, existing?: Message) {
  const { world, instance, clock, person, query } = call;
  const tester = query.get('test') === 'true' ? person : undefined;
  const message = saveMessage({ world, instance, now: clock.now(), tester }, sentBody(call), existing);
  const idField = message.kind === 'email' ? 'email_id' : 'custom_notification_filter_id';
  return { ...message.content, [idField]: message.message_id };
}

const rowOf = ({ message_id, kind, content, status, registration_date, last_send_date }: Message) => ({
  id: message_id,
  type_message: kind,
  status,
  registration_date,
  last_send_date,
  languages: content.languages,
  subject: content.languages[0]?.title ?? '',
});

function listMessages({ instance, query }: Call) {
  const wants = (name: string, value: unknown) =>
    ['', 'all', null].includes(query.get(name)) || query.get(name) === value;
  return listOf(
    instance.messages
      .filter(({ kind, content, status }) => {
        const isActive = content.status !== false ? 'active' : 'inactive';
        return (
          wants('typeMessage', kind) &&
          wants('type', content.email_type_id) &&
          wants('status', status.toLowerCase()) &&
          wants('active', isActive)
        );
      })
      .map(rowOf),
  );
}

function logOf(call: Call) {
  const { recipients } = named(call);
  if (!recipients.length) throw nothingFound();
  return listOf(
    recipients.map(({ user_id, sent_at }) => {
      const { name, email } = findPerson(call.instance, user_id);
      return {
        name,
        email,
        status: 'Enviado',
        send_date: sent_at,
        total_of_messages: recipients.length,
        total_sent: recipients.length,
        total_of_awaiting_sending: 0,
        total_failure: 0,
      };
    }),
  );
}

type IdList = (string | number)[] | null;
/** What the ids of each list name. */
const LISTS: Record<string, AudienceEntity> = {
  competitionIds: 'competition',
  groupIds: 'group',
  trackIds: 'track',
  roundIds: 'round',
  userIds: 'user',
  attemptStatusIds: 'attemptStatus',
};

/** E-mails and notifications that administrators write, and what learners tell each other of. */
export const messages: Family = {
  people: {
    'POST /api/:customerId/notificationMiddleware': (call) => {
      const mayWrite = hasRight(call.instance, call.person, 'notification/edit');
      if (!mayWrite && !isMention(call, sentBody(call))) {
        throw refuse(403, 'Você não pode enviar esta mensagem.');
      }
      return new Created(keep(call));
    },
  },
  editors: {
    'notification/edit': {
      'GET /api/:customerId/notificationMiddleware/:messageId': (call) => named(call).content,
      'PUT /api/:customerId/notificationMiddleware/:messageId': (call) => keep(call, named(call)),
      'POST /api/:customerId/notificationMiddleware/audienceV2': ({ instance, body }) => {
        const lists = body<Record<string, IdList>>();
        const audience = Object.entries(LISTS).flatMap(([name, entity]) =>
          (lists[name] ?? []).map((entity_id) => ({
            entity_type_id: AUDIENCE_ENTITY_TYPES[entity],
            entity_id,
          })),
        );
        const people = peopleIn(instance, audience);
        return listOf(people.map(({ user_id, name, email }) => ({ user_id, name, email })));
      },
    },
    'notification/all': {
      'GET /api/:customerId/notificationMiddleware': listMessages,
      'GET /api/:customerId/notificationMiddleware/:messageId/log': logOf,
    },
  },
};
