/*
 * Lets people in a module send each other acknowledgements and feedback, and lets administrators
 * decide on the messages. An attempt leads to its round, and `playOf` joins that round with the
 * person and the time into the value that the writing rules work on. Both kinds of message are
 * sent through `write` and listed by `listMessages`. On the moderation side, `messagesInReach`
 * limits what can be listed and what can be decided.
 */
import { containsIgnoringAccents } from '../../src/core/texts/texts';
import { type Call, Created, type Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { latestAttempt, type Play } from '../world/attempts';
import { type ColleagueMessage, messagesOf } from '../world/colleagueMessages';
import { findPerson, presentPeople } from '../world/people';
import { reachOf } from '../world/reach';
import { findRound, type Round } from '../world/rounds';
import { decide, mayReach, writeToColleague } from '../world/writing';
import { findAttempt, recordOf } from './attempts';

/**
 * Reads the clock once, so every rule applied to the same play sees the same moment.
 */
const playOf = ({ world, instance, person, clock }: Call, roundId: number): Play => ({
  ...findRound(instance, roundId),
  ...{ world, instance, person, now: clock.now() },
});

/** Messages of a person in a module, newest first. */
function listMessages(call: Call) {
  const { instance, person, query } = call;
  const { round, ...play } = playOf(call, findAttempt(call).round_id);
  const { sent, received } = messagesOf(instance, round, play.person.user_id);
  // Taken from the round, so every row shows the same points, sent messages included. It is
  // undefined when the round has no feedback criteria.
  const perReceived = round.feedback_criteria?.points_per_feedback_received;
  const rows = [...sent, ...received].map(({ sender_id, recipient_id, text, scale, sent_at }) => {
    // Decides the label and also whose name is shown, which is that of the other person.
    const isSent = sender_id === person.user_id;
    return {
      status_id: isSent ? 'sent' : 'received',
      user_name: findPerson(instance, isSent ? recipient_id : sender_id).name,
      text,
      registration_date: sent_at,
      scale,
      points: perReceived,
    };
  });
  const status = query.get('status') ?? 'all';
  // Comparing the other date with this one puts the later text first, hence newest on top.
  return listOf(
    rows
      .filter(({ status_id }) => status === 'all' || status === status_id)
      .sort((one, other) => other.registration_date.localeCompare(one.registration_date)),
  );
}

function listColleagues(call: Call) {
  const play = playOf(call, findAttempt(call).round_id);
  const filter = call.query.get('filter') ?? '';
  // The limit applies after filtering, so it counts people who can actually be chosen. A missing,
  // zero or non-numeric `take` turns into undefined, and `slice` then returns everybody.
  return listOf(
    presentPeople(call.instance)
      .filter((other) => mayReach(play, other) && containsIgnoringAccents(other.name, filter))
      .slice(0, Number(call.query.get('take')) || undefined)
      .map(({ user_id, name }) => ({ user_id, name })),
  );
}

function write(
  call: Call,
  attemptId: string,
  recipientId: number,
  words: Parameters<typeof writeToColleague>[3],
) {
  // `findAttempt` gets the id through `call.param`, but the acknowledgement route has it in the
  // body. This copy of the call answers every parameter name with the given id, so both routes can
  // share the lookup.
  const attempt = findAttempt({ ...call, param: () => attemptId });
  writeToColleague(playOf(call, attempt.round_id), attempt, findPerson(call.instance, recipientId), words);
  return new Created();
}

interface AcknowledgementBody {
  activity_id: number;
  attempt_id: number;
  acknowledgement: { user_id: number; text: string };
}

interface FeedbackBody {
  activity_id: number;
  recipient: { recipient_user_id: number; scale: number; text: string };
}

/**
 * The keys also serve `moderate` as the list of accepted statuses, so a new status has to be added
 * here before it can be set.
 */
const STATUS_NAMES: Record<ColleagueMessage['status_id'], string> = {
  awaiting_moderation: 'Aguardando moderação',
  approved: 'Aprovado',
  disapproved: 'Reprovado',
};

/** Messages whose senders belong to groups that the administrator manages. */
function messagesInReach({ instance, person }: Call): ColleagueMessage[] {
  // Yields a test for groups. It is applied to the sender, and the recipient's groups play no
  // part.
  const reaches = reachOf(instance, person, 'AcknowledgementEmbbeded');
  return instance.colleague_messages.filter(({ sender_id }) =>
    reaches(findPerson(instance, sender_id).groups),
  );
}

function rowsToModerate(call: Call, round: Round) {
  const { instance } = call;
  // `recipient_attempt_id` is null when the recipient has no attempt in this round.
  return messagesInReach(call)
    .filter(({ round_id }) => round_id === round.round_id)
    .map(({ message_id, sender_id, recipient_id, text, status_id }) => ({
      acknowledgement_id: message_id,
      sender_name: findPerson(instance, sender_id).name,
      recipient_name: findPerson(instance, recipient_id).name,
      text,
      status: STATUS_NAMES[status_id],
      status_id,
      recipient_attempt_id: latestAttempt(instance, round, recipient_id)?.attempt_id ?? null,
    }));
}

function moderate(call: Call) {
  const verdicts = call.body<{ acknowledgement_id: number; status_id: ColleagueMessage['status_id'] }[]>();
  // Collected once for all verdicts. A message outside the administrator's reach isn't in it and
  // is answered like one that doesn't exist.
  const messages = messagesInReach(call);
  // Verdicts are applied one by one. If the second of three has an unknown id, the first has
  // already gone to `decide` and the third isn't looked at.
  for (const { acknowledgement_id, status_id } of verdicts) {
    const message = messages.find(({ message_id }) => message_id === acknowledgement_id);
    if (!message) throw nothingFound();
    if (!(status_id in STATUS_NAMES)) throw refuse(400, 'Situação desconhecida.');
    decide(playOf(call, message.round_id), message, status_id);
  }
}

export const colleagueMessages: Family = {
  people: {
    'GET /api/:customerId/attempts/:attemptId': (call) => ({ result: recordOf(call, findAttempt(call)) }),
    'GET /api/:customerId/answers/acknowledgements/:attemptId': listMessages,
    'GET /api/:customerId/answers/feedbacks/:attemptId': listMessages,
    'GET /api/:customerId/attempts/:attemptId/acknowledgement/targetaudience': listColleagues,
    'GET /api/:customerId/attempts/:attemptId/feedbacks/targetAudience': (call) => ({
      result: listColleagues(call).results,
    }),

    'POST /api/:customerId/answers': (call) => {
      const { activity_id, attempt_id, acknowledgement } = call.body<AcknowledgementBody>();
      const { user_id, text } = acknowledgement;
      // Sends no `scale`, unlike feedback. `Number` also covers an `activity_id` that arrives as
      // text.
      return write(call, String(attempt_id), user_id, { activity_id: Number(activity_id), text });
    },
    'POST /api/:customerId/attempts/:attemptId/feedback': (call) => {
      const { activity_id, recipient } = call.body<FeedbackBody>();
      const { recipient_user_id, scale, text } = recipient;
      return write(call, call.param('attemptId'), recipient_user_id, {
        activity_id: Number(activity_id),
        text,
        scale,
      });
    },
  },
  editors: {
    AcknowledgementEmbbeded: {
      'GET /api/:customerId/rounds/:roundId/acknowledgements': (call) =>
        listOf(rowsToModerate(call, findRound(call.instance, call.param('roundId')).round)),
      'PUT /api/:customerId/answers/acknowledgements/moderate': moderate,
    },
  },
};
