/*
 * Records the time that learners spend on activities, and lets administrators list, correct and
 * delete attempts. All of this works on instance.attempts, whose stored order is read as oldest to
 * newest, so code that wants the latest entry reverses the list or takes its end. The
 * administrators' handlers build a test with reachesTries and apply it to attempts before they
 * show or change them. Deletions run through forget, which moves attempts to another list of the
 * instance.
 */
import { partition, round, uniqBy } from 'es-toolkit';
import type { Call, Family } from '../kit/family';
import { idsIn, listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import { findActivity } from '../world/activities';
import type { Attempt, Play } from '../world/attempts';
import type { Instance } from '../world/instance';
import { findPerson } from '../world/people';
import { begin, correctAnswer } from '../world/playing';
import { inReach } from '../world/reach';
import { findRound } from '../world/rounds';
import { findTrack } from '../world/tracks';

/** Finds the attempt whose id is in the address, if it belongs to the signed-in person. */
export function findAttempt({ instance, person, param }: Call): Attempt {
  // Ids are compared as text because the one in the address is a string.
  const attempt = instance.attempts.find(({ attempt_id }) => String(attempt_id) === param('attemptId'));
  if (!attempt) throw nothingFound();
  if (attempt.user_id !== person.user_id) throw refuse(403, 'Esta tentativa é de outra pessoa.');
  return attempt;
}

/** Adds seconds spent on an activity, and starts the attempt if necessary. */
function keepTime(call: Call) {
  const attempt = findAttempt(call);
  const { activity_id, time_in_seconds } = call.body<{ activity_id: string; time_in_seconds: number }>();
  const seconds = Number(time_in_seconds);
  // The negated comparison also catches NaN, which a check for seconds <= 0 would let through.
  // Time for an attempt that has ended is ignored without an error.
  if (!(seconds > 0) || attempt.ended_at) return;
  attempt.seconds[activity_id] = (attempt.seconds[activity_id] ?? 0) + seconds;
  // The report arrives after the time was spent, so the start is set back by that much: 90 seconds
  // reported at 10:00:00 give a start of 09:58:30.
  begin(attempt, new Date(call.clock.now().getTime() - seconds * 1000));
}

/**
 * Keeps each answer together with its attempt, because callers need the attempt's person, module
 * and files too. The order of the attempts, and of the answers within them, is preserved.
 */
const answersTo = (attempts: Attempt[], activityId: string | number) =>
  attempts.flatMap((attempt) =>
    attempt.answers
      .filter(({ activity_id }) => String(activity_id) === String(activityId))
      .map((answer) => ({ attempt, answer })),
  );

/** Returns whether an administrator may see, correct and delete an attempt. */
function reachesTries({ instance, person }: Call): (attempt: Attempt) => boolean {
  // The reach is worked out once and kept as a set of ids, so the returned test stays cheap when
  // it runs over all attempts.
  const people = inReach(instance, person, instance.people, 'AttemptManagement');
  const ids = new Set(people.map(({ user_id }) => user_id));
  return ({ user_id }) => ids.has(user_id);
}

/** Each learner's last answer to an activity of a module. */
function listAnswers(call: Call) {
  const { instance, query } = call;
  const reaches = reachesTries(call);
  const attempts = instance.attempts.filter(
    (attempt) => String(attempt.round_id) === query.get('roundId') && reaches(attempt),
  );
  // uniqBy keeps the first entry for each person, so the list has to be reversed first for the
  // latest answer to win. Without this, a person with two attempts would appear with the older
  // answer.
  const answers = answersTo(attempts, query.get('activityId') ?? '').reverse();
  return listOf(
    uniqBy(answers, ({ attempt }) => attempt.user_id).map(({ attempt, answer }) => {
      const { user_id, name, login, email } = findPerson(instance, attempt.user_id);
      const type = findActivity(instance, answer.activity_id).activity_type.activity_type_id;
      // The share is a fraction, so 0.875 is sent as 87.5. A null share means that no score exists
      // yet and must stay distinct from a share of 0, which is a corrected answer.
      return {
        ...{ user_id, name, login, email },
        activity_id: answer.activity_id,
        attempt_id: attempt.attempt_id,
        answer_status: answer.share === null ? 'aguardando correção' : 'corrigida',
        score: answer.share === null ? null : round(answer.share * 100, 2),
        feedback: answer.feedback,
        file_url: attempt.files[answer.activity_id] ?? null,
        dissertative_answer: type.startsWith('dissertativa') ? answer.text : null,
      };
    }),
  );
}

/** Score and comment that a corrector gives to a learner's answer. */
interface Correction {
  userId: number;
  activityId: number;
  /** Attempt that contains the answer, because several modules may share an activity. */
  attemptId?: number;
  score: number | string | null;
  feedback: string | null;
  answerStatus: string;
}

function correct(call: Call) {
  const { world, instance, clock, body } = call;
  const { userId, activityId, attemptId, score, feedback, answerStatus } = body<Correction>();
  const percentage = Number(score);
  // NaN fails this check, so text such as "abc" is refused. Both null and an empty string become 0
  // and pass, and hasScore tells them apart from a real 0 further down. The refusal is an ordinary
  // result with success false, not a thrown error.
  if (!(percentage >= 0 && percentage <= 100)) {
    return { results: [{ success: false, messages: ['A pontuação vai de 0 a 100 %.'] }] };
  }
  const person = findPerson(instance, userId);
  // Without an attemptId, each attempt_id is compared with itself, so all attempts of the person
  // remain.
  const attempts = instance.attempts.filter(
    ({ user_id, attempt_id }) => user_id === person.user_id && attempt_id === (attemptId ?? attempt_id),
  );
  // This also holds for an empty list, so a person without attempts gets the "nothing found" error
  // below instead of this refusal.
  if (!attempts.every(reachesTries(call))) throw refuse(403, 'Esta pessoa não está nos seus grupos.');
  const found = answersTo(attempts, activityId).at(-1);
  if (!found) throw nothingFound();
  const place = findRound(instance, found.attempt.round_id);
  const play: Play = { ...place, world, instance, person, now: clock.now() };
  found.answer.feedback = feedback ?? '';
  // A score of 0 counts as given, so a plain truthiness test would be wrong here.
  const hasScore = score !== null && score !== '';
  // Correctors can comment on an answer before they score it, and can remove a score again.
  if (hasScore || answerStatus === 'corrigida') {
    // Passing null is how a score is removed: it happens when the status is "corrigida" but the
    // score is empty. With an empty score and another status this call is skipped, and only the
    // feedback changes.
    correctAnswer(play, found.attempt, found.answer, hasScore ? Number(score) : null);
  }
  return { results: [{ success: true, messages: [] }] };
}

/** An attempt with the rules of its module. */
export function recordOf(
  { instance }: Call,
  { attempt_id, user_id, round_id, renewal_id, points, score, status_id }: Attempt,
) {
  const { name, login } = findPerson(instance, user_id);
  const { acknowledgement_criteria, feedback_criteria } = findRound(instance, round_id).round;
  return {
    // Clients expect this misspelling.
    attemp_id: attempt_id,
    attemp_recertification_id: renewal_id,
    ...{ points, score, status_id },
    user: { user_id, login, name },
    round: { round_id, acknowledgement_criteria, feedback_criteria },
  };
}

/** Attempts at the chosen modules, newest first. */
function listAttempts(call: Call) {
  const { instance, query } = call;
  const rounds = idsIn(query, 'roundIds');
  const user = query.get('user');
  const reaches = reachesTries(call);
  const found = instance.attempts.filter(
    (attempt) =>
      attempt.started_at &&
      rounds.includes(String(attempt.round_id)) &&
      (!user || user === String(attempt.user_id)) &&
      reaches(attempt),
  );
  // The reversal works in place, but on the filtered copy, so the stored order of the instance's
  // attempts survives.
  const rows = found.reverse().map((attempt) => recordOf(call, attempt));
  const skip = Number(query.get('skip') ?? 0);
  // Defaults to the first 50 rows. A skip of 50 with a take of 25 gives the rows at indexes 50 to
  // 74.
  return listOf(rows.slice(skip, skip + Number(query.get('take') ?? 50)));
}

/** Removes attempts, so that people can start the module again. */
function forget(instance: Instance, isMeant: (attempt: Attempt) => boolean) {
  // One pass splits the attempts, so each ends up in exactly one of the two lists, and those that
  // are kept stay in order.
  const [deleted, kept] = partition(instance.attempts, isMeant);
  instance.attempts = kept;
  instance.deleted_attempts.push(...deleted);
}

/** Deletes single attempts at a module. */
function remove(call: Call) {
  const { instance, query, body } = call;
  const reaches = reachesTries(call);
  // An attempt must match an id, the module and the person's reach together. Ids that fail one of
  // these are passed over without an error.
  const ids = Object.values(body<number[]>()).map(Number);
  forget(
    instance,
    (attempt) =>
      ids.includes(attempt.attempt_id) &&
      String(attempt.round_id) === query.get('roundId') &&
      reaches(attempt),
  );
}

/** Deletes all attempts at several modules. */
function removeAll(call: Call, roundIds: (string | number)[]) {
  const ids = new Set(roundIds.map(String));
  const reaches = reachesTries(call);
  forget(call.instance, (attempt) => ids.has(String(attempt.round_id)) && reaches(attempt));
}

export const attempts: Family = {
  people: { 'POST /api/:customerId/attempts/:attemptId/activityAccess': keepTime },
  editors: {
    AttemptManagement: {
      'GET /api/:customerId/answers/score': listAnswers,
      'PUT /api/:customerId/answers': correct,
      'GET /api/:customerId/attempts': listAttempts,
      'DELETE /api/:customerId/attempts': remove,
      'DELETE /api/:customerId/rounds/attempts': (call) => removeAll(call, idsIn(call.query, 'roundIds')),
      'DELETE /api/:customerId/tracks/attempts': (call) => {
        // Tracks are resolved to the ids of their modules, since attempts are matched by module.
        const tracks = idsIn(call.query, 'trackIds').map((id) => findTrack(call.instance, id));
        removeAll(
          call,
          tracks.flatMap(({ rounds }) => rounds.map(({ round_id }) => round_id)),
        );
      },
    },
    // The editor of an activity deletes the attempts that were made to test it.
    'activity/edit': { 'DELETE /api/:customerId/attempts': remove },
  },
};
