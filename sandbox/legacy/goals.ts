import { orderBy } from 'es-toolkit';
import type { Call, Family } from '../kit/family';
import { legacyDocument } from '../kit/legacyDocument';
import { latestAttempt } from '../world/attempts';
import { competitorsIn } from '../world/environmentRanking';
import { shareOfGoal } from '../world/scoring';
import { playOf } from './rounds';

/** A goal with the person's progress and the ranking of all learners. */
function getRecurrentRound(call: Call) {
  const { instance, environment, round, person } = playOf(call);
  const { goal = { target: 0 } } = round;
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
        score: attempt?.points ?? 0,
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
