/*
 * Holds the fixed wording of the platform's automatic e-mails and notifications in three languages
 * and turns it into message records. Each table entry passes through `emailContent` or
 * `notificationContent`, which add default settings and call `inLanguages` to label each text with
 * its language. `automaticMessages` then joins both kinds into one numbered list. Placeholders
 * such as [NOME] pass through unchanged, and `variables` is not copied into the records. The order
 * of the texts and of the table entries matters, since languages and ids both come from positions.
 */
import type { NotificationContent } from '../../src/core/notifications/notificationMessages';
import type { Message } from './messages';

/**
 * Read by position: `texts[0]?.[0]` in the content builders is the title of the first language, so
 * swapping the two parts would put message bodies into names and subjects.
 */
type Texts = [title: string, message: string];

/**
 * The tuple of three makes the compiler reject an event that lacks a translation. It can't check
 * the order, on which `inLanguages` relies to label the texts.
 */
interface AutomaticText {
  /** Placeholders that this text may use, in addition to those about the recipient. */
  variables: string[];
  /** Portuguese, English, Spanish. */
  texts: [Texts, Texts, Texts];
}

/** Placeholders about the recipient, which any message can use. */
export const PERSONAL_VARIABLES = ['[NOME]', '[LOGIN]', '[EMAIL]', '[EMPRESA]'];

/** E-mails that the platform sends automatically, keyed by event. */
export const AUTOMATIC_EMAILS: Record<string, AutomaticText> = {
  convite_admin: {
    variables: ['[AUTOR]'],
    texts: [
      ['Ajude a cuidar da [EMPRESA]', '[AUTOR] convidou você para administrar os treinamentos.'],
      ['Help to look after [EMPRESA]', '[AUTOR] has invited you to manage the training.'],
      ['Ayude a cuidar de [EMPRESA]', '[AUTOR] le ha invitado a administrar la formación.'],
    ],
  },
  adminNotificationPostBlogComment: {
    variables: ['[AUTOR]', '[PUBLICACAO]', '[COMENTARIO]'],
    texts: [
      ['Novo comentário no blog', '[AUTOR] comentou em [PUBLICACAO]: [COMENTARIO]'],
      ['New comment on the blog', '[AUTOR] commented on [PUBLICACAO]: [COMENTARIO]'],
      ['Nuevo comentario en el blog', '[AUTOR] comentó en [PUBLICACAO]: [COMENTARIO]'],
    ],
  },
  adminNotificationActivityComment: {
    variables: ['[AUTOR]', '[ATIVIDADE]', '[COMENTARIO]'],
    texts: [
      ['Novo comentário em uma atividade', '[AUTOR] comentou em [ATIVIDADE]: [COMENTARIO]'],
      ['New comment on an activity', '[AUTOR] commented on [ATIVIDADE]: [COMENTARIO]'],
      ['Nuevo comentario en una actividad', '[AUTOR] comentó en [ATIVIDADE]: [COMENTARIO]'],
    ],
  },
  update_of_the_user_personal_data: {
    variables: [],
    texts: [
      ['Seus dados mudaram', 'Olá, [NOME]! Seus dados na [EMPRESA] foram alterados.'],
      ['Your details have changed', 'Hello [NOME], your details at [EMPRESA] have been changed.'],
      ['Sus datos han cambiado', '¡Hola, [NOME]! Sus datos en [EMPRESA] se han modificado.'],
    ],
  },
  auto_register_awaiting_approval: {
    variables: ['[AUTOR]'],
    texts: [
      ['Cadastro à espera de aprovação', '[AUTOR] fez o cadastro e espera por você.'],
      ['Sign-up awaiting approval', '[AUTOR] has signed up and is waiting for you.'],
      ['Registro pendiente de aprobación', '[AUTOR] se ha registrado y espera su aprobación.'],
    ],
  },
  canal_direto_question_submitted: {
    variables: ['[AUTOR]', '[TIPO]', '[ASSUNTO]', '[PERGUNTA]'],
    texts: [
      ['Nova pergunta: [ASSUNTO]', '[AUTOR] perguntou ([TIPO]): [PERGUNTA]'],
      ['New question: [ASSUNTO]', '[AUTOR] asked ([TIPO]): [PERGUNTA]'],
      ['Nueva pregunta: [ASSUNTO]', '[AUTOR] preguntó ([TIPO]): [PERGUNTA]'],
    ],
  },
  canal_direto_answer_submitted: {
    variables: ['[PERGUNTA]', '[RESPOSTA]'],
    texts: [
      ['Sua pergunta foi respondida', 'Você perguntou: [PERGUNTA] A resposta: [RESPOSTA]'],
      ['Your question has been answered', 'You asked: [PERGUNTA] The answer: [RESPOSTA]'],
      ['Su pregunta fue respondida', 'Usted preguntó: [PERGUNTA] La respuesta: [RESPOSTA]'],
    ],
  },
  welcome_mail: {
    variables: [],
    texts: [
      ['Boas-vindas à [EMPRESA]', 'Olá, [NOME]! Entre com o login [LOGIN] e comece a aprender.'],
      ['Welcome to [EMPRESA]', 'Hello [NOME]! Sign in as [LOGIN] and start learning.'],
      ['Le damos la bienvenida a [EMPRESA]', '¡Hola, [NOME]! Entre como [LOGIN] y empiece a aprender.'],
    ],
  },
  reset_password: {
    variables: ['[SENHA]'],
    texts: [
      ['Redefinição de senha', 'Entre com a senha provisória [SENHA] e escolha uma nova.'],
      ['Password reset', 'Sign in with the temporary password [SENHA] and choose a new one.'],
      ['Restablecer la contraseña', 'Entre con la contraseña provisional [SENHA] y elija una nueva.'],
    ],
  },
  attempt_reopened: {
    variables: ['[MODULO]'],
    texts: [
      ['[MODULO] foi reaberto', 'Olá, [NOME]! Você pode fazer [MODULO] de novo.'],
      ['[MODULO] has been reopened', 'Hello [NOME], you can take [MODULO] again.'],
      ['[MODULO] se ha reabierto', '¡Hola, [NOME]! Puede hacer [MODULO] de nuevo.'],
    ],
  },
  user_exempted_from_the_mission: {
    variables: ['[MODULO]'],
    texts: [
      ['Dispensa de [MODULO]', 'Olá, [NOME]! Você não precisa fazer [MODULO].'],
      ['Exempt from [MODULO]', 'Hello [NOME], you need not take [MODULO].'],
      ['Exención de [MODULO]', '¡Hola, [NOME]! No necesita hacer [MODULO].'],
    ],
  },
  user_completed_the_mission: {
    variables: ['[MODULO]'],
    texts: [
      ['[MODULO] concluído', 'Parabéns, [NOME]! Você concluiu [MODULO].'],
      ['[MODULO] completed', 'Well done, [NOME]! You have completed [MODULO].'],
      ['[MODULO] completado', '¡Felicidades, [NOME]! Ha completado [MODULO].'],
    ],
  },
};

/** Notifications that the platform sends automatically, keyed by event. */
const AUTOMATIC_NOTIFICATIONS: Record<string, AutomaticText> = {
  modulo_aberto: {
    variables: ['[MODULO]'],
    texts: [
      ['Módulo aberto', '[MODULO] já está disponível para você.'],
      ['Module open', '[MODULO] is available to you now.'],
      ['Módulo abierto', '[MODULO] ya está disponible para usted.'],
    ],
  },
  desafio_recebido: {
    variables: ['[AUTOR]', '[MODULO]'],
    texts: [
      ['Você foi desafiado', '[AUTOR] quer disputar [MODULO] com você.'],
      ['You have been challenged', '[AUTOR] wants to compete with you in [MODULO].'],
      ['Le han desafiado', '[AUTOR] quiere competir con usted en [MODULO].'],
    ],
  },
};

/**
 * Takes the language from the position: index 0 gives pt-BR, 1 gives en-US and 2 gives es-ES. A
 * shorter list gives fewer entries, and a fourth text would get an empty `language_id`. With
 * `isMarkup`, the message is put into a paragraph element as it stands, without escaping; titles
 * are never wrapped.
 */
const inLanguages = (texts: Texts[], isMarkup = false): NotificationContent['languages'] =>
  texts.map(([title, message], index) => ({
    language_id: ['pt-BR', 'en-US', 'es-ES'][index] ?? '',
    title,
    message: isMarkup ? `<p>${message}</p>` : message,
  }));

/**
 * Name and subject come from the first text, which is Portuguese, and are empty if `texts` is
 * empty. The bodies are only in `languages`, so `message` stays empty. `own` is spread last and
 * therefore wins over every default, including `languages`, which it would replace as a whole. As
 * `own` is a plain `object`, the compiler doesn't notice a misspelled field in it.
 */
export const emailContent = (texts: Texts[], own: object = {}): NotificationContent => ({
  email_type_id: 'custom_email',
  name: texts[0]?.[0] ?? '',
  subject: texts[0]?.[0] ?? '',
  message: '',
  is_html: true,
  status: true,
  require_approval: false,
  enable_sending: false,
  target_audience: [],
  languages: inLanguages(texts, true),
  ...own,
});

/**
 * Works like `emailContent`, but leaves the messages as plain text, because it calls `inLanguages`
 * without `isMarkup`. Here too `own` comes last, which lets `automaticMessages` replace the
 * default `event_id`.
 */
export const notificationContent = (texts: Texts[], own: object = {}): NotificationContent => ({
  event_id: 'notificacao_customizada',
  title: texts[0]?.[0] ?? '',
  message: '',
  url: '',
  action: '',
  enable_sending: false,
  target_audience: [],
  languages: inLanguages(texts),
  ...own,
});

/** Stored, editable messages for everything that the platform sends automatically. */
export function automaticMessages(): Message[] {
  // The table key becomes the `email_type_id` and replaces "custom_email", so renaming a key
  // changes the type of the stored message. Sending is off by default and must be turned on here.
  // `as const` keeps `kind` a literal type, which would otherwise widen to string inside the
  // callback.
  const emails = Object.entries(AUTOMATIC_EMAILS).map(([email_type_id, { texts }]) => ({
    kind: 'email' as const,
    content: emailContent(texts, { email_type_id, enable_sending: true }),
  }));
  // Here the key goes into `event_id`, the field that notifications have in place of
  // `email_type_id`.
  const notifications = Object.entries(AUTOMATIC_NOTIFICATIONS).map(([event_id, { texts }]) => ({
    kind: 'notification' as const,
    content: notificationContent(texts, { event_id, enable_sending: true }),
  }));
  // Ids follow the order of the tables, e-mails first: the twelve e-mails get 1 to 12, then
  // `modulo_aberto` gets 13 and `desafio_recebido` 14. An e-mail added to the first table thus
  // shifts the ids of both notifications. Every call builds new objects and arrays, so changing
  // one result leaves the tables and later results as they were.
  return [...emails, ...notifications].map((message, index) => ({
    ...message,
    message_id: index + 1,
    isAutomatic: true,
    registration_date: '2024-01-08T12:00:00.000Z',
    recipients: [],
  }));
}
