import { addDays, addSeconds } from 'date-fns';
import { nothingFound } from '../kit/refusal';
import { unlockAchievements } from './achievements';
import { findActivity } from './activities';
import { type Answer, type Attempt, attemptsAt, deadlineOf, type Play } from './attempts';
import { payCoins } from './coins';
import { activitiesOf, drawFor } from './drawing';
import type { Instance } from './instance';
import { isClosedTo } from './lateAnswers';
import { markAnswer } from './marking';
import { renewalOf } from './renewals';
import { exemptionOf, findRound, follows, openingOf, type Round } from './rounds';
import { grade } from './scoring';
import { nextId } from './world';

/** An answer that was on its way when time ran out still counts. */
const GRACE_SECONDS = 5;

/** Brings a try up to date with all that counts towards it. */
export function judge(play: Play, attempt: Attempt) {
  grade(play, attempt);
  payCoins(play, attempt);
  if (attempt.ended_at) unlockAchievements(play);
}

function end(play: Play, attempt: Attempt, at: Date) {
  attempt.ended_at = at.toISOString();
  judge(play, attempt);
}

/** Ends a running try whose time is up. */
export function closeWhenTimeIsUp(play: Play, attempt: Attempt | undefined) {
  if (!attempt?.started_at || attempt.ended_at) return;
  const deadline = deadlineOf(play.round, attempt.started_at);
  if (deadline && play.now > addSeconds(deadline, GRACE_SECONDS)) end(play, attempt, deadline);
}

/** The player's own clock has run out: it may be a moment ahead of this one. */
export function closeOnRequest(play: Play, attempt: Attempt) {
  const deadline = deadlineOf(play.round, attempt.started_at ?? play.now);
  const isDue = deadline && addSeconds(play.now, GRACE_SECONDS) >= deadline;
  if (isDue && !attempt.ended_at) end(play, attempt, play.now);
}

export function isUnlocked(instance: Instance, round: Round, userId: number): boolean {
  if (!follows(round, 'enable_prerequisite_between_modules') || !round.prerequisite) return true;
  const first = findRound(instance, round.prerequisite).round;
  // An exempted module holds up no other.
  if (exemptionOf(instance, first, userId)?.start_date === '') return true;
  return attemptsAt(instance, first, userId).some(({ ended_at }) => ended_at !== null);
}

/** Whether another attempt is offered after these: only after a failed one, as often as the module's rules say. */
function mayTryAgain({ instance, person, round, now }: Play, tries: Attempt[]): boolean {
  const last = tries.at(-1);
  const rule = round.attempts[tries.length];
  const isOffered = rule && follows(round, 'allow_multiple_tries');
  if (last?.status_id !== 'reprovado' || !last.ended_at || !isOffered) return false;
  const isReleased = now >= addDays(last.ended_at, rule.release_period_in_days);
  return isReleased && openingOf(instance, round, person.user_id, now) === 'open';
}

/** Whether a module is no longer or not yet to be played, also after an attempt has begun. */
const isClosed = ({ instance, person, now, ...place }: Play) =>
  isClosedTo(instance, place, person.user_id, now);

/** The attempt that a learner is to play or to look back on; none at a module that they may not open. */
export function handOutAttempt(play: Play): Attempt | undefined {
  const { world, instance, round, person } = play;
  const tries = attemptsAt(instance, round, person.user_id);
  const last = tries.at(-1);
  closeWhenTimeIsUp(play, last);
  if (isClosed(play)) return last?.ended_at ? last : undefined;
  if (last && !mayTryAgain(play, tries)) return last;
  if (!isUnlocked(instance, round, person.user_id)) return last;
  const attempt: Attempt = {
    attempt_id: nextId(world),
    round_id: round.round_id,
    user_id: person.user_id,
    renewal_id: renewalOf(instance, round.track_id, person.user_id)?.renewal_id ?? null,
    started_at: null,
    ended_at: null,
    status_id: 'em_andamento',
    is_approved: false,
    score: 0,
    points: 0,
    answers: [],
    drawn: drawFor(instance, round),
    locations: {},
    seconds: {},
    files: {},
    form_answers: {},
  };
  instance.attempts.push(attempt);
  return attempt;
}

export function begin(attempt: Attempt, now: Date) {
  attempt.started_at ??= now.toISOString();
}

/** An answer that was kept and given in time counts, also when it arrives after the end. */
const isGivenInTime = ({ now }: Play, { ended_at }: Attempt) => !ended_at || now <= new Date(ended_at);

/** Takes an answer. Only the first to each activity counts; the last activity ends the try. */
export function answerActivity(play: Play, attempt: Attempt, activityId: number, text: string) {
  const { instance, round, person, now } = play;
  const asked = activitiesOf(round, attempt);
  // It may have been deleted during the attempt.
  if (!asked.some(({ activity_id }) => activity_id === activityId)) throw nothingFound();
  closeWhenTimeIsUp(play, attempt);
  const isAnswered = attempt.answers.some(({ activity_id }) => activity_id === activityId);
  if (isAnswered || !isGivenInTime(play, attempt) || isClosed(play)) return;

  begin(attempt, now);
  attempt.answers.push({
    activity_id: activityId,
    text,
    answered_at: now.toISOString(),
    is_late: openingOf(instance, round, person.user_id, now) === 'over',
    share: markAnswer(findActivity(instance, activityId), text),
    feedback: '',
  });
  if (attempt.answers.length === asked.length && !attempt.ended_at) end(play, attempt, now);
  else judge(play, attempt);
}

/** A corrector's verdict on an answer, in percent; none makes it wait again. */
export function correctAnswer(play: Play, attempt: Attempt, answer: Answer, score: number | null) {
  answer.share = score === null ? null : score / 100;
  answer.is_corrected = true;
  judge(play, attempt);
}

/** Grades a try anew, after its module or what stands in it has changed. */
export function regrade(play: Play, attempt: Attempt) {
  for (const answer of attempt.answers) {
    if (answer.is_corrected) continue;
    answer.share = markAnswer(findActivity(play.instance, answer.activity_id), answer.text);
  }
  const isComplete =
    attempt.answers.length > 0 && attempt.answers.length >= activitiesOf(play.round, attempt).length;
  if (isComplete && !attempt.ended_at) end(play, attempt, play.now);
  else judge(play, attempt);
}
