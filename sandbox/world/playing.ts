import { addDays, addSeconds } from 'date-fns';
import { nothingFound } from '../kit/refusal';
import { unlockAchievements } from './achievements';
import { findActivity } from './activities';
import { markAnswer } from './activityTypes';
import { type Answer, type Attempt, attemptsAt, deadlineOf, type Play } from './attempts';
import { payCoins } from './coins';
import type { Instance } from './instance';
import { isClosedTo } from './lateAnswers';
import { sendAutomatic } from './messages';
import { findPerson } from './people';
import { activitiesOf, pickAtRandom } from './randomPicks';
import { renewalOf } from './renewals';
import { findRound, follows, isSpared, openingOf, type Round } from './rounds';
import { grade, shareOfGoal } from './scoring';
import { announceCertificates } from './userCertificates';
import { nextId } from './world';

/** Time after a deadline in which answers still count, because requests take a moment. */
const GRACE_SECONDS = 5;

/**
 * Updates an attempt's score, gives the coins, achievements and certificates that it has earned, and
 * congratulates the learner once on passing.
 */
export function judge(play: Play, attempt: Attempt) {
  grade(play, attempt);
  payCoins(play, attempt);
  if (!attempt.ended_at) return;
  attempt.has_passed ||= attempt.is_approved;
  unlockAchievements(play);
  announceCertificates(play);
  if (!attempt.is_approved || attempt.is_congratulated) return;
  attempt.is_congratulated = true;
  sendAutomatic(play, 'user_completed_the_mission', play.person, { '[MODULO]': play.round.name });
}

function end(play: Play, attempt: Attempt, at: Date) {
  attempt.ended_at = at.toISOString();
  judge(play, attempt);
}

/** An individual goal is done once it is reached, any other module once all its activities are answered. */
function isComplete({ round }: Play, attempt: Attempt): boolean {
  if (round.goal) return shareOfGoal(round.goal, attempt) === 1;
  return attempt.answers.length > 0 && attempt.answers.length >= activitiesOf(round, attempt).length;
}

function judgeOrEnd(play: Play, attempt: Attempt) {
  if (isComplete(play, attempt) && !attempt.ended_at) end(play, attempt, play.now);
  else judge(play, attempt);
}

/** Ends an attempt whose time limit has passed. */
function closeWhenTimeIsUp(play: Play, attempt: Attempt) {
  if (!attempt.started_at || attempt.ended_at) return;
  const deadline = deadlineOf(play.round, attempt, play.now);
  if (deadline && play.now > addSeconds(deadline, GRACE_SECONDS)) end(play, attempt, deadline);
}

/** Ends all attempts whose time limit has passed, so that every page shows them as finished. */
export function closeOverdueAttempts(ground: Pick<Play, 'world' | 'instance' | 'now'>) {
  const { instance } = ground;
  const limited = new Map(
    instance.environments.flatMap((environment) =>
      environment.tracks.flatMap((track) =>
        track.rounds
          .filter(({ limit_time }) => limit_time)
          .map((round) => [round.round_id, { environment, track, round }]),
      ),
    ),
  );
  for (const attempt of instance.attempts) {
    const place = attempt.ended_at ? undefined : limited.get(attempt.round_id);
    if (!place) continue;
    const person = findPerson(instance, attempt.user_id);
    closeWhenTimeIsUp({ ...ground, ...place, person }, attempt);
  }
}

/**
 * Ends an attempt when the player reports that its time is up. The learner's clock may be slightly ahead of
 * the service's.
 */
export function closeOnRequest(play: Play, attempt: Attempt) {
  const deadline = deadlineOf(play.round, attempt, play.now);
  const isDue = deadline && addSeconds(play.now, GRACE_SECONDS) >= deadline;
  if (isDue && !attempt.ended_at) end(play, attempt, play.now);
}

export function isUnlocked(instance: Instance, round: Round, userId: number): boolean {
  if (!follows(round, 'enable_prerequisite_between_modules') || !round.prerequisite) return true;
  const first = findRound(instance, round.prerequisite).round;
  if (isSpared(instance, first, userId)) return true;
  return attemptsAt(instance, first, userId).some(({ ended_at }) => ended_at !== null);
}

/** Learners may repeat a failed module as often as its rules allow. */
function mayTryAgain({ instance, person, round, now }: Play, tries: Attempt[]): boolean {
  const last = tries.at(-1);
  const rule = round.attempts[tries.length];
  const isOffered = rule && follows(round, 'allow_multiple_tries');
  if (last?.status_id !== 'reprovado' || !last.ended_at || !isOffered) return false;
  const isReleased = now >= addDays(last.ended_at, rule.release_period_in_days);
  return isReleased && openingOf(instance, round, person.user_id, now) === 'open';
}

/**
 * Whether the module is closed to the learner now. Learners can't even continue an attempt that they have
 * begun.
 */
const isClosed = ({ instance, person, now, ...place }: Play) =>
  isClosedTo(instance, place, person.user_id, now);

/** The attempt that a learner can play or review; undefined if the learner may not open the module. */
export function handOutAttempt(play: Play): Attempt | undefined {
  const { world, instance, round, person } = play;
  const tries = attemptsAt(instance, round, person.user_id);
  const last = tries.at(-1);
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
    drawn: pickAtRandom(instance, round),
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
  if (attempt.resumed_at === null) attempt.resumed_at = now.toISOString();
}

/** Answers given before the attempt's end count, even if they arrive later. */
const isGivenInTime = ({ now }: Play, { ended_at }: Attempt) => !ended_at || now <= new Date(ended_at);

/**
 * Stores an answer, which the service marks unless its share of the points is known. Only the first answer to
 * each activity counts, and the last activity ends the attempt.
 */
export function answerActivity(
  play: Play,
  attempt: Attempt,
  activityId: number,
  text: string,
  share = markAnswer(findActivity(play.instance, activityId), text),
) {
  const { instance, round, person, now } = play;
  const asked = activitiesOf(round, attempt);
  // The activity may have been deleted during the attempt.
  if (!asked.some(({ activity_id }) => activity_id === activityId)) throw nothingFound();
  closeWhenTimeIsUp(play, attempt);
  const isAnswered = attempt.answers.some(({ activity_id }) => activity_id === activityId);
  if (isAnswered || !isGivenInTime(play, attempt) || isClosed(play)) return;

  // Only opening a reopened attempt starts its time limit, because the answer may be older.
  attempt.started_at ??= now.toISOString();
  attempt.answers.push({
    activity_id: activityId,
    text,
    answered_at: now.toISOString(),
    is_late: openingOf(instance, round, person.user_id, now) === 'over',
    share,
    feedback: '',
  });
  judgeOrEnd(play, attempt);
}

/** Stores a person's progress towards an individual goal, which other systems count. */
export function countTowardsGoal(play: Play, attempt: Attempt, counted: number) {
  begin(attempt, play.now);
  attempt.counted = counted;
  judgeOrEnd(play, attempt);
}

/**
 * Stores the score in percent that somebody has given for an answer. Null makes the answer wait for a new
 * score.
 */
export function correctAnswer(play: Play, attempt: Attempt, answer: Answer, score: number | null) {
  answer.share = score === null ? null : score / 100;
  answer.is_corrected = true;
  attempt.has_passed = false;
  judge(play, attempt);
}

/** Updates an attempt after its module or activities have changed. */
export function regrade(play: Play, attempt: Attempt) {
  for (const answer of attempt.answers) {
    if (answer.is_corrected) continue;
    answer.share = markAnswer(findActivity(play.instance, answer.activity_id), answer.text);
  }
  judgeOrEnd(play, attempt);
}
