import { orderBy } from 'es-toolkit';
import type { Call, Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import { everyAttemptAt, latestAttempt } from '../world/attempts';
import { competitorsIn } from '../world/environmentRanking';
import { scoringIn } from '../world/results';
import { shareOfGoal } from '../world/scoring';
import { playOf } from './rounds';

/** A goal with the person's progress and the ranking of all learners. */
function getRecurrentRound(call: Call) {
  const { instance, environment, round, person } = playOf(call);
  const { goal = { target: 0 } } = round;
  const pointsAt = scoringIn(instance, environment);
  const learners = competitorsIn(instance, environment).map((learner) => {
    const { user_id, name, thumb: image } = learner;
    const attempt = latestAttempt(instance, round, user_id);
    return {
      learner,
      numDone: attempt?.counted ?? 0,
      shown: {
        name,
        image,
        percent: Math.round(100 * shareOfGoal(goal, attempt)),
        score: pointsAt(round, user_id, everyAttemptAt(instance, round, user_id)),
      },
    };
  });
  const rows = orderBy(learners, ['numDone'], ['desc']).map(({ shown, ...row }, index) => ({
    ...row,
    shown: { ...shown, position: index + 1 },
  }));
  const own = rows.find(({ learner }) => learner === person);
  return legacyDocument({
    ROUND: { name: round.name, description: round.description },
    CURRENTUSER: own && { ...own.shown, numDone: own.numDone, goal: goal.target },
    RANKING: { USER: rows.map(({ shown }) => shown) },
  });
}

export const goals: Family = { people: { 'GET /ws/getRecurrentRound.aspx': getRecurrentRound } };
