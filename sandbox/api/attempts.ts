import type { Call, Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound, refuse } from '../kit/refusal';
import type { Attempt, Play } from '../world/attempts';
import { findPerson } from '../world/people';
import { begin, correctAnswer } from '../world/playing';
import { findRound } from '../world/rounds';

/** The try that the address names, for whoever plays it. */
export function findAttempt({ instance, person, param }: Call): Attempt {
  const attempt = instance.attempts.find(({ attempt_id }) => String(attempt_id) === param('attemptId'));
  if (!attempt) throw nothingFound();
  if (attempt.user_id !== person.user_id) throw refuse(403, 'Esta tentativa é de outra pessoa.');
  return attempt;
}

/** Seconds that somebody spent on an activity: a sign that they play. */
function keepTime(call: Call) {
  const attempt = findAttempt(call);
  const { activity_id, time_in_seconds } = call.body<{ activity_id: string; time_in_seconds: number }>();
  const seconds = Number(time_in_seconds);
  if (!(seconds > 0) || attempt.ended_at) return;
  attempt.seconds[activity_id] = (attempt.seconds[activity_id] ?? 0) + seconds;
  begin(attempt, new Date(call.clock.now().getTime() - seconds * 1000));
}

const answersTo = (attempts: Attempt[], activityId: string | number) =>
  attempts.flatMap((attempt) =>
    attempt.answers
      .filter(({ activity_id }) => String(activity_id) === String(activityId))
      .map((answer) => ({ attempt, answer })),
  );

/** Everybody's answers to one activity of a module, for its correctors. */
function listAnswers({ instance, query }: Call) {
  const attempts = instance.attempts.filter(({ round_id }) => String(round_id) === query.get('roundId'));
  return listOf(
    answersTo(attempts, query.get('activityId') ?? '').map(({ attempt, answer }) => {
      const { user_id, name, login, email } = findPerson(instance, attempt.user_id);
      return {
        ...{ user_id, name, login, email },
        activity_id: answer.activity_id,
        answer_status: answer.share === null ? 'aguardando correção' : 'corrigida',
        score: answer.share === null ? null : Math.round(answer.share * 100),
        feedback: answer.feedback,
        file_url: attempt.files[answer.activity_id] ?? null,
        dissertative_answer: answer.text,
      };
    }),
  );
}

/** The row as its list has it, keys in camel case, with what the corrector changed. */
interface Correction {
  userId: number;
  activityId: number;
  score: number | string | null;
  feedback: string | null;
}

function correct({ world, instance, clock, body }: Call) {
  const { userId, activityId, score, feedback } = body<Correction>();
  const person = findPerson(instance, userId);
  const attempts = instance.attempts.filter(({ user_id }) => user_id === person.user_id);
  const found = answersTo(attempts, activityId).at(-1);
  if (!found) throw nothingFound();
  const place = findRound(instance, found.attempt.round_id);
  const play: Play = { ...place, world, instance, person, now: clock.now() };
  correctAnswer(play, found.attempt, found.answer, Number(score ?? 0), feedback ?? '');
  return { results: [{ success: true, messages: [] }] };
}

/** What becomes of tries at modules beside their answers. */
export const attempts: Family = {
  people: { 'POST /api/:customerId/attempts/:attemptId/activityAccess': keepTime },
  administrators: {
    'GET /api/:customerId/answers/score': listAnswers,
    'PUT /api/:customerId/answers': correct,
  },
};
