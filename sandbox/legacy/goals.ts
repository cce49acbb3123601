/*
 * Shows how far a person has come towards a module's goal, next to everybody else. It takes the
 * latest attempt of each competitor, ranks them, and then picks the person's own row out of the
 * same ranking, so both parts of the answer agree.
 */
import type { Call, Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import { latestAttempt } from '../world/attempts';
import { competitorsIn, ranked } from '../world/environmentRanking';
import { shareOfGoal } from '../world/scoring';
import { playOf } from './rounds';

/** A goal with the person's progress and the ranking of all learners. */
function getRecurrentRound(call: Call) {
  const { instance, environment, round, person } = playOf(call);
  // A round without a goal is treated as having target 0.
  const { goal = { target: 0 } } = round;
  const learners = competitorsIn(instance, environment).map((learner) => {
    const attempt = latestAttempt(instance, round, learner.user_id);
    // Learners without an attempt stay in the ranking with 0. `score` here is the counted amount,
    // which becomes `numDone`; the `score` that clients see is the attempt's points.
    return { learner, attempt, score: attempt?.counted ?? 0 };
  });
  const rows = ranked(learners).map(({ learner, attempt, score: numDone, position }) => ({
    learner,
    numDone,
    shown: {
      position,
      name: learner.name,
      image: learner.thumb,
      percent: Math.round(100 * shareOfGoal(goal, attempt)),
      score: attempt?.points ?? 0,
    },
  }));
  // Undefined when the person isn't among the competitors; the ranking is still sent.
  const own = rows.find(({ learner }) => learner === person);
  return legacyDocument({
    ROUND: { name: round.name, description: round.description },
    CURRENTUSER: own && { ...own.shown, numDone: own.numDone, goal: goal.target },
    RANKING: { USER: rows.map(({ shown }) => shown) },
  });
}

export const goals: Family = { people: { 'GET /ws/getRecurrentRound.aspx': getRecurrentRound } };
