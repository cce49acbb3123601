import { refuse } from '../kit/refusal';
import type { Attempt, Play } from './attempts';
import { type ColleagueMessage, messageRulesOf, messagesOf } from './colleagueMessages';
import type { Person } from './people';
import { answerActivity, begin, handOutAttempt, judge } from './playing';
import { memberOf } from './standings';
import { nextId } from './world';

/** Whom somebody may write to. */
export function mayReach({ environment, round, person }: Play, other: Person): boolean {
  const isSameGroup = other.groups.some(({ group_id }) =>
    person.groups.some((group) => group.group_id === group_id),
  );
  const isNear = messageRulesOf(round)?.target_audience_id === 'competition' || isSameGroup;
  return other !== person && memberOf(environment, other) !== undefined && isNear;
}

/** Brings the recipient's points up to date. */
export function regradeRecipient(play: Play, recipient: Person) {
  const theirs = { ...play, person: recipient };
  const attempt = handOutAttempt(theirs);
  if (attempt) judge(theirs, attempt);
}

type Words = Pick<ColleagueMessage, 'activity_id' | 'text' | 'scale'>;

/** Hands a message over; the last one that is due completes the activity. */
export function writeToColleague(play: Play, attempt: Attempt, recipient: Person, words: Words) {
  const { world, instance, round, person, now } = play;
  const rules = messageRulesOf(round);
  const { sent } = messagesOf(instance, round, person.user_id);
  if (!rules || !mayReach(play, recipient))
    throw refuse(400, 'Este colega não está no público deste módulo.');
  if (!words.text.trim()) throw refuse(400, 'Escreva uma mensagem.');
  if (rules.isLimited && sent.length >= rules.due)
    throw refuse(400, 'Você já enviou todas as mensagens deste módulo.');

  begin(attempt, now);
  instance.colleague_messages.push({
    ...words,
    message_id: nextId(world),
    round_id: round.round_id,
    sender_id: person.user_id,
    recipient_id: recipient.user_id,
    sent_at: now.toISOString(),
    status_id:
      round.acknowledgement_criteria?.round_acknowledgement_type_id === 'moderated'
        ? 'awaiting_moderation'
        : 'approved',
  });
  if (sent.length + 1 >= rules.due) answerActivity(play, attempt, words.activity_id, '');
  judge(play, attempt);
  regradeRecipient(play, recipient);
}
