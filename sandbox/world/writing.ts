/*
 * Handles messages between learners in the simulated back end, from the check of who may write to
 * whom up to points and coins. `writeToColleague` refuses what the module's rules forbid, stores
 * the message, pays the sender, and approves it at once unless the module is moderated. Approval
 * and rejection both go through `decide`, which settles the recipient's coins and has the
 * recipient's attempt judged again. State is changed in place on the `instance` that the `Play`
 * carries.
 */
import { refuse } from '../kit/refusal';
import type { Attempt, Play } from './attempts';
import { type ColleagueMessage, messageRulesOf, messagesOf } from './colleagueMessages';
import { memberOf } from './environments';
import { shareGroup } from './groups';
import { isClosedTo } from './lateAnswers';
import { accountOf, findPerson, type Person } from './people';
import { answerActivity, begin, handOutAttempt, judge } from './playing';
import { nextId } from './world';

/** Whether a person may write to another person in this module. */
export function mayReach({ environment, round, person }: Play, other: Person): boolean {
  // The audience 'competition' opens the whole environment; with any other, both people must share
  // a group.
  const isNear = messageRulesOf(round)?.target_audience_id === 'competition' || shareGroup(person, other);
  return other !== person && memberOf(environment, other) !== undefined && isNear;
}

/** Updates the points of a message's recipient. */
function regradeRecipient(play: Play, recipient: Person) {
  // Same module and moment, but seen as the recipient, so that the recipient's attempt is judged
  // and not the sender's.
  const theirs = { ...play, person: recipient };
  const attempt = handOutAttempt(theirs);
  if (attempt) judge(theirs, attempt);
}

/** Approves or rejects a message, and updates the recipient's points and coins. */
export function decide(play: Play, message: ColleagueMessage, status: ColleagueMessage['status_id']) {
  const { instance, round } = play;
  const recipient = findPerson(instance, message.recipient_id);
  // Coins follow the change of status, so approving twice pays once. With 5 coins per message,
  // approving adds 5 and a later rejection takes 5 back, but a balance of 3 stops at 0.
  const had = message.status_id === 'approved';
  const has = status === 'approved';
  message.status_id = status;
  const { coinsPerReceived = 0 } = messageRulesOf(round) ?? {};
  const account = accountOf(instance, recipient);
  account.coins = Math.max(0, account.coins + (Number(has) - Number(had)) * coinsPerReceived);
  regradeRecipient(play, recipient);
}

type Words = Pick<ColleagueMessage, 'activity_id' | 'text' | 'scale'>;

/** Sends a message. The last required one completes the activity. */
export function writeToColleague(play: Play, attempt: Attempt, recipient: Person, words: Words) {
  const { world, instance, round, person, now } = play;
  const rules = messageRulesOf(round);
  const { sent } = messagesOf(instance, round, person.user_id);
  if (isClosedTo(instance, play, person.user_id, now))
    throw refuse(403, 'Este módulo não está aberto para novas mensagens.');
  if (!rules || !mayReach(play, recipient))
    throw refuse(400, 'Este colega não está no público deste módulo.');
  if (!words.text.trim()) throw refuse(400, 'Escreva uma mensagem.');
  if (rules.isLimited && sent.length >= rules.due)
    throw refuse(400, 'Você já enviou todas as mensagens deste módulo.');

  // Comes after all refusals, so a refused message doesn't begin the attempt.
  begin(attempt, now);
  const message: ColleagueMessage = {
    ...words,
    message_id: nextId(world),
    round_id: round.round_id,
    sender_id: person.user_id,
    recipient_id: recipient.user_id,
    sent_at: now.toISOString(),
    status_id: 'awaiting_moderation',
  };
  instance.colleague_messages.push(message);
  accountOf(instance, person).coins += rules.coinsPerSent;
  // `sent` was read before the new message was stored, hence the 1: with 3 due and 2 sent, this
  // one completes the activity.
  if (sent.length + 1 >= rules.due) answerActivity(play, attempt, words.activity_id, '');
  judge(play, attempt);
  if (round.acknowledgement_criteria?.round_acknowledgement_type_id !== 'moderated') {
    decide(play, message, 'approved');
  }
}
