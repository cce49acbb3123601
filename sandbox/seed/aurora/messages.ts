/*
 * Builds the company's messages relative to `now`: the automatic ones first, then seven written
 * ones. Each written message pairs its content and audience with a list of recipients, and that
 * list sets its state: nobody yet, all sent, partly or wholly failed, or partly still to come. Ids
 * and registration dates are added at the end from the position in the list.
 */
import { addHours, subDays } from 'date-fns';
import { AUDIENCE_ENTITY_TYPES, type AudienceEntity } from '../../../src/data/audienceEntityTypes';
import { automaticMessages, emailContent, notificationContent } from '../../world/automaticMessages';
import type { Message } from '../../world/messages';

/**
 * Addressed by both kinds of message. In the last notification her time is still ahead while the
 * other recipient already has it.
 */
const NARA = 113;
/**
 * The reverse of the last notification: in the tasting e-mail she is the one whose time is still
 * ahead.
 */
const LIA = 118;
/**
 * Fails in both e-mails that address him. In one he is among three recipients, in the other he is
 * alone, which gives a partial and a complete failure.
 */
const VITOR = 119;

/**
 * Turns ids of one kind into an audience: `to('user', NARA, LIA)` gives two entries with the same
 * entity type. It returns only `target_audience`, so callers spread it to add `enable_sending`.
 */
const to = (entity: AudienceEntity, ...ids: number[]) => ({
  target_audience: ids.map((entity_id) => ({ entity_type_id: AUDIENCE_ENTITY_TYPES[entity], entity_id })),
});

/** Automatic messages, and e-mails and notifications in every state. */
export function auroraMessages(now: Date): Message[] {
  // Six days back, later than the registration of each message below.
  const lastWeek = subDays(now, 6).toISOString();
  // Eight hours ahead, so a recipient with this time has not been reached yet at `now`.
  const tonight = addHours(now, 8).toISOString();
  // The type leaves out the id and the registration date, which are added below. The two drafts
  // without `enable_sending` have no recipients.
  const own: Omit<Message, 'message_id' | 'registration_date'>[] = [
    {
      kind: 'email',
      content: emailContent(
        [
          ['A colheita começou', 'Olá, [NOME]! Venha ver a colheita no sábado.'],
          ['The harvest has begun', 'Hello [NOME], come and see the harvest on Saturday.'],
        ],
        to('competition', 201),
      ),
      recipients: [],
    },
    {
      kind: 'email',
      content: emailContent(
        [['Novo horário do refeitório', 'A partir de segunda, o almoço vai até as 14h30.']],
        {
          ...to('user', NARA, LIA, VITOR),
          enable_sending: true,
        },
      ),
      recipients: [
        { user_id: NARA, sent_at: lastWeek },
        { user_id: LIA, sent_at: lastWeek },
        { user_id: VITOR, sent_at: lastWeek, hasFailed: true },
      ],
    },
    {
      kind: 'email',
      content: emailContent([['Inventário da torra', 'Vítor, falta a sua contagem.']], {
        ...to('user', VITOR),
        enable_sending: true,
      }),
      recipients: [{ user_id: VITOR, sent_at: lastWeek, hasFailed: true }],
    },
    {
      kind: 'email',
      content: emailContent([['Degustação de hoje à noite', 'As mesas abrem às 19h.']], {
        ...to('user', NARA, LIA),
        enable_sending: true,
      }),
      recipients: [
        { user_id: NARA, sent_at: lastWeek },
        { user_id: LIA, sent_at: tonight },
      ],
    },
    {
      kind: 'notification',
      content: notificationContent(
        [['Semana do café coado', 'Traga a sua receita até sexta-feira.']],
        to('group', 12),
      ),
      recipients: [],
    },
    {
      kind: 'notification',
      content: notificationContent([['Máquina nova no Mercado', 'O treino é na quinta, às 8h.']], {
        ...to('user', NARA),
        enable_sending: true,
      }),
      recipients: [{ user_id: NARA, sent_at: lastWeek }],
    },
    {
      kind: 'notification',
      content: notificationContent([['Troca de turno', 'A escala nova sai hoje à noite.']], {
        ...to('user', NARA, LIA),
        enable_sending: true,
      }),
      recipients: [
        { user_id: LIA, sent_at: lastWeek },
        { user_id: NARA, sent_at: tonight },
      ],
    },
  ];
  // The seven messages get ids 101 to 107 and were registered 16 to 10 days ago, the later in the
  // list the more recent. From a twelfth entry on, the registration would fall after `lastWeek`.
  // Inserting a message in the middle shifts the ids of those after it.
  const written = own.map((message, index) => ({
    ...message,
    message_id: 101 + index,
    registration_date: subDays(now, 16 - index).toISOString(),
  }));
  return [...automaticMessages(), ...written];
}
