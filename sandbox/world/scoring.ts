/*
 * Turns a learner's answers, or the number reached towards a goal, into the score, approval,
 * status and points of an attempt. The main path ends in `grade`, which writes these results
 * straight onto the attempt it receives. It weighs each answer by its activity's share of the
 * module and by the credit that the module's partial-score rule allows. The fields are set in a
 * fixed order, because status reads the approval, and points read both.
 */
import { sumBy } from 'es-toolkit';
import { findActivity } from './activities';
import { type Attempt, type AttemptStatus, everyAttemptAt, type Play } from './attempts';
import { pointsFromMessages } from './colleagueMessages';
import type { Instance } from './instance';
import { scoresLateAnswers } from './lateAnswers';
import { activitiesOf } from './randomPicks';
import { follows, type Goal, type PlacedActivity, type Round } from './rounds';

/** Each activity's share of the module's score. Text pages earn nothing if the module also has questions. */
export function partsOf(instance: Instance, activities: PlacedActivity[]): Map<number, number> {
  const isPage = (id: number) => findActivity(instance, id).activity_type.activity_type_id === 'informativo';
  // Weights 2 and 1 beside a text page give 2/3, 1/3 and 0. A missing weight counts as 0.
  const weights = activities.map(({ activity_id, weight }) => (isPage(activity_id) ? 0 : (weight ?? 0)));
  // The total is 0 if there are only pages or no weights; the activities then share equally, such
  // as 0.25 each for four, which also avoids a division by zero.
  const total = sumBy(weights, (weight) => weight);
  return new Map(
    activities.map(({ activity_id }, index) => [
      activity_id,
      total ? (weights[index] ?? 0) / total : 1 / activities.length,
    ]),
  );
}

/**
 * The share of an answer's points that a learner gets, 0 to 1. Modules without partial scores give all points
 * or none.
 */
export const creditOf = ({ allow_partial_score }: Round, share: number | null = 0): number =>
  share === 1 || allow_partial_score ? (share ?? 0) : 0;

/** Reached share of an individual goal, 0 to 1. */
export const shareOfGoal = ({ target }: Goal, { counted = 0 }: Partial<Attempt> = {}): number =>
  target ? Math.min(1, counted / target) : 0;

/**
 * The first match wins, so the order of the checks matters. `is_approved` must be up to date
 * before the call.
 */
function statusOf({ ended_at, answers, is_approved }: Attempt): AttemptStatus {
  if (!ended_at) return 'em_andamento';
  // A share of null marks an answer that still awaits correction; this outranks lateness.
  if (answers.some(({ share }) => share === null)) return 'aguardando_correcao';
  // Comes before the approval, so an approved attempt with a late answer still gets this status.
  if (answers.some(({ is_late }) => is_late)) return 'realizado_fora_prazo';
  return is_approved ? 'aprovado' : 'reprovado';
}

/** Whether an attempt earns nothing because it has late answers. */
export const isLateForNothing = ({ instance, environment }: Play, { answers }: Attempt) =>
  answers.some(({ is_late }) => is_late) && !scoresLateAnswers(instance, environment);

/**
 * Expects `share` from 0 to 1, and an attempt whose approval and status are already set. With 100
 * points, a second attempt worth 50 percent and a share of 0.8, the result is 40, plus the bonus
 * if approved.
 */
function pointsOf(play: Play, attempt: Attempt, share: number): number {
  const { instance, round } = play;
  const { is_approved, status_id } = attempt;
  if (isLateForNothing(play, attempt)) return 0;
  // Attempts that are still running or await correction haven't failed, so they keep the points
  // for answers marked so far.
  const hasFailed = attempt.ended_at && !is_approved && status_id !== 'aguardando_correcao';
  if (hasFailed && !round.allow_points_after_disapproval) return 0;

  // Counts only attempts of the same renewal, so a renewed track starts again at the first rule.
  // `indexOf` compares objects by identity: for a copy, the place would be -1 and the full
  // percentage would apply.
  const place = everyAttemptAt(instance, round, attempt.user_id)
    .filter(({ renewal_id }) => renewal_id === attempt.renewal_id)
    .indexOf(attempt);
  const ceiling = (round.attempts[place]?.percentage_of_score ?? 100) / 100;
  const hasBonus = is_approved && follows(round, 'enable_total_bonus_when_approved');
  // The percentage and the share reduce only the module's points; the bonus is added whole.
  return Math.round(round.points * ceiling * share) + (hasBonus ? round.total_bonus_when_approved : 0);
}

/** Updates an attempt's score, points and status. */
export function grade(play: Play, attempt: Attempt) {
  const { instance, round } = play;
  const parts = partsOf(instance, activitiesOf(round, attempt));
  // Goals ignore the answers: 150 of 200 gives 0.75 with partial scores, otherwise 0. Answers to
  // activities outside `parts` add nothing.
  const share = round.goal
    ? creditOf(round, shareOfGoal(round.goal, attempt))
    : sumBy(
        attempt.answers,
        (answer) => (parts.get(answer.activity_id) ?? 0) * creditOf(round, answer.share),
      );
  // Also true without any answers, so a finished attempt can pass with none if the module sets no
  // minimum.
  const isMarked = attempt.answers.every((answer) => answer.share !== null);
  attempt.score = Math.round(share * 100);
  // Compares the rounded score, so a share of 0.697 becomes 70 and reaches a limit of 70.
  const isEnough = !round.show_stars || attempt.score >= round.scores[0];
  attempt.is_approved = attempt.ended_at !== null && isMarked && isEnough;
  attempt.status_id = statusOf(attempt);
  // Must come last, as `pointsOf` reads the approval and status set above. Points from messages
  // take precedence, even when they are 0.
  attempt.points = pointsFromMessages(play, attempt.user_id) ?? pointsOf(play, attempt, share);
}

/**
 * With limits 50, 70 and 90, an approved score of 75 gets two stars. Approval without a required
 * minimum can still mean no stars.
 */
export const starsOf = ({ scores }: Round, { is_approved, score }: Attempt) =>
  is_approved ? scores.filter((limit) => score >= limit).length : 0;
