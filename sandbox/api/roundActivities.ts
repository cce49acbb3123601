import type { Call, Family } from '../kit/family';
import { listOf } from '../kit/lists';
import { nothingFound } from '../kit/refusal';
import { findActivity } from '../world/activities';
import { messageRulesOf } from '../world/colleagueMessages';
import { forgetAnswers, hasAnswered, regradeRound, reopenRound } from '../world/reprocessing';
import { findRound, kindOf, type PlacedActivity } from '../world/rounds';
import { isEnabled } from '../world/settings';

const roundToFill = ({ instance, param }: Call) => findRound(instance, param('roundId')).round;
const groundOf = ({ world, instance, clock }: Call) => ({ world, instance, now: clock.now() });
const asksToReprocess = ({ query }: Call) => query.get('reprocessAttempts') === 'true';

/** Position of a new activity: the last one, unless the company enters positions by hand. */
function placeFor({ instance }: Call, placed: PlacedActivity[], typed: unknown): number {
  if (isEnabled(instance.settings, 'inform_order_activity_on_management_screen') && Number(typed)) {
    return Number(typed);
  }
  return Math.max(-1, ...placed.map(({ order }) => order)) + 1;
}

/** Adds an activity to a module. For one that the module already has, only the weight is stored. */
function place(call: Call) {
  const round = roundToFill(call);
  const { round_id, activities } = round;
  const { activity_id: asked = 0, weight = 1 } = call.body<Partial<PlacedActivity>>();
  const { activity_id, order } = findActivity(call.instance, asked);
  const present = activities.find((placed) => placed.activity_id === activity_id);
  if (present) present.weight = weight;
  else {
    const placed_at = call.clock.now().toISOString();
    activities.push({ activity_id, weight, order: placeFor(call, activities, order), placed_at });
    if (round.reopen_attempts_when_mission_structure_changed) reopenRound(groundOf(call), round);
  }
  // Modules for messages between colleagues give points even without an answer, so all of their attempts are
  // graded, not only those with an answer.
  const isMeant = messageRulesOf(round) ? () => true : hasAnswered(activity_id);
  if (asksToReprocess(call)) regradeRound(groundOf(call), round_id, isMeant);
}

/** Adds an activity of the type `individualGoal`, which only modules of the kind `recurrents` can contain. */
function placeGoal(call: Call) {
  if (kindOf(roundToFill(call)) !== 'recurrents') throw nothingFound();
  place(call);
}

function change(call: Call) {
  const round = roundToFill(call);
  const row = call.body<PlacedActivity>();
  const placed = round.activities.find(({ activity_id }) => activity_id === Number(row.activity_id));
  if (!placed) throw nothingFound();
  const { order, weight, allow_tiebreaker, question_group_id } = row;
  Object.assign(placed, { order: Number(order ?? 0), weight, allow_tiebreaker, question_group_id });
  if (asksToReprocess(call)) regradeRound(groundOf(call), round.round_id, () => true);
}

function remove(call: Call) {
  const round = roundToFill(call);
  const activityId = Number(call.body<PlacedActivity>().activity_id);
  round.activities = round.activities.filter(({ activity_id }) => activity_id !== activityId);
  forgetAnswers(call.instance, round.round_id, activityId);
  if (asksToReprocess(call)) regradeRound(groundOf(call), round.round_id, () => true);
}

/** Requests for editors of modules and of activities, because both forms can place activities in modules. */
const filling = {
  'POST /api/:customerId/rounds/notRecurrents/:roundId/activities': place,
  'POST /api/:customerId/rounds/recurrents/:roundId/activities': placeGoal,
  'PUT /api/:customerId/rounds/notRecurrents/:roundId/activities': change,
  'DELETE /api/:customerId/rounds/notRecurrents/:roundId/activities': remove,
};

export const roundActivities: Family = {
  administrators: {
    'GET /api/:customerId/rounds/notRecurrents/:roundId/activities': ({ instance, param }) =>
      listOf(
        [...findRound(instance, param('roundId')).round.activities]
          .sort((one, other) => one.order - other.order)
          .map((placed) => ({
            ...placed,
            question_group: placed.question_group_id ? { question_group_id: placed.question_group_id } : null,
            activity: findActivity(instance, placed.activity_id),
          })),
      ),
  },
  editors: { 'round/all': filling, 'activity/edit': filling },
};
