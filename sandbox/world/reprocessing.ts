import { groupBy } from 'es-toolkit';
import { type Attempt, attemptsAt, type Play } from './attempts';
import { isOpen } from './environments';
import type { Instance } from './instance';
import { isClosedTo } from './lateAnswers';
import { sendAutomatic } from './messages';
import { findPerson } from './people';
import { regrade } from './playing';
import { roundsTaken } from './results';
import { findRound, openingOf, type Round, type RoundPlace } from './rounds';

type Ground = Pick<Play, 'world' | 'instance' | 'now'>;

/** Calculates the score of a module's attempts again, for those attempts that `isMeant` selects. */
export function regradeRound(ground: Ground, roundId: number, isMeant: (attempt: Attempt) => boolean) {
  const place = findRound(ground.instance, roundId);
  for (const attempt of ground.instance.attempts) {
    if (attempt.round_id !== roundId || !isMeant(attempt)) continue;
    regrade({ ...ground, ...place, person: findPerson(ground.instance, attempt.user_id) }, attempt);
  }
}

/**
 * Grades late attempts again after the module's end date was changed, because their answers may be in time
 * now.
 */
export function regradeLateTries(ground: Ground, roundId: number) {
  const { round } = findRound(ground.instance, roundId);
  const late = ground.instance.attempts.filter(
    ({ round_id, answers }) => round_id === roundId && answers.some(({ is_late }) => is_late),
  );
  for (const { user_id, answers } of late) {
    for (const answer of answers) {
      answer.is_late = openingOf(ground.instance, round, user_id, new Date(answer.answered_at)) === 'over';
    }
  }
  regradeRound(ground, roundId, (attempt) => late.includes(attempt));
}

export const hasAnswered =
  (activityId: number) =>
  ({ answers }: Attempt): boolean =>
    answers.some(({ activity_id }) => activity_id === activityId);

function forget(attempt: Attempt, activityId: number) {
  attempt.answers = attempt.answers.filter(({ activity_id }) => activity_id !== activityId);
  for (const kept of [attempt.locations, attempt.files, attempt.form_answers]) delete kept[activityId];
}

/** Deletes all answers to an activity that was removed from a module. */
export function forgetAnswers({ attempts }: Instance, roundId: number, activityId: number) {
  const affected = attempts.filter(({ round_id }) => round_id === roundId);
  for (const attempt of affected) forget(attempt, activityId);
}

const isLast = ({ instance }: Ground, round: Round, attempt: Attempt) =>
  attemptsAt(instance, round, attempt.user_id).at(-1) === attempt;

/** Whether a person finds a module on the pages of an environment. */
const maySee = ({ environment, round }: RoundPlace, userId: number) =>
  isOpen(environment) && roundsTaken(environment, userId).includes(round);

/** Reopens those of a module's attempts that are their learners' last ones, and tells who can go on. */
function reopen(ground: Ground, roundId: number, attempts: Attempt[]) {
  const { instance, now } = ground;
  const place = findRound(instance, roundId);
  const ended = attempts.filter((attempt) => attempt.ended_at && isLast(ground, place.round, attempt));
  for (const attempt of ended)
    Object.assign(attempt, { ended_at: null, resumed_at: null, has_passed: false });
  const affected = new Set(attempts);
  regradeRound(ground, roundId, (attempt) => affected.has(attempt));
  for (const { user_id, ended_at } of ended) {
    const person = findPerson(instance, user_id);
    // Attempts that have all answers have ended again.
    if (ended_at || !maySee(place, user_id) || isClosedTo(instance, place, user_id, now)) continue;
    sendAutomatic(ground, 'attempt_reopened', person, { '[MODULO]': place.round.name });
  }
}

/** Reopens each learner's last attempt at a module. */
export const reopenRound = (ground: Ground, { round_id }: Round) =>
  reopen(
    ground,
    round_id,
    ground.instance.attempts.filter((attempt) => attempt.round_id === round_id),
  );

/** Deletes all answers to an activity, and reopens the last attempts so that learners can answer again. */
export function askAgain(ground: Ground, activityId: number) {
  const answered = ground.instance.attempts.filter(hasAnswered(activityId));
  for (const attempt of answered) forget(attempt, activityId);
  for (const attempts of Object.values(groupBy(answered, ({ round_id }) => round_id))) {
    reopen(ground, attempts[0]!.round_id, attempts);
  }
}
