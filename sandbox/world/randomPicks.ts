import { sampleSize, shuffle, sortBy } from 'es-toolkit';
import { type Activity, type Alternative, findActivity } from './activities';
import type { Attempt } from './attempts';
import type { Instance } from './instance';
import type { PlacedActivity, Round } from './rounds';

/**
 * Ids of the activities and choices that were picked at random for an attempt. The attempt keeps them until
 * it is over.
 */
export interface RandomPicks {
  /** Missing if the module asks all activities in their order. */
  activities?: number[];
  /** Choices picked at random for activities that show only some of their choices, keyed by activity id. */
  alternatives: Record<string, number[]>;
}

const inOrder = ({ activities }: Round) => [...activities].sort((one, other) => one.order - other.order);
const idsOf = (placed: PlacedActivity[]) => placed.map(({ activity_id }) => activity_id);

function pickActivities(round: Round): number[] | undefined {
  const { question_group_rules: rules = [], total_of_activities: total = 0, randomize_activities } = round;
  if (rules.length) {
    const chosen = rules.flatMap((rule) => {
      const ofGroup = round.activities.filter(
        ({ question_group_id }) => question_group_id === Number(rule.question_group_id),
      );
      return sampleSize(ofGroup, Math.min(ofGroup.length, Number(rule.total_of_activities)));
    });
    // If no activity belongs to the categories any more, ignore the rules for categories, because learners
    // can't play a module without activities.
    if (chosen.length) return shuffle(idsOf(chosen));
  }
  if (!randomize_activities) return;
  const count = round.activities.length;
  return idsOf(sampleSize(round.activities, Math.min(count, total || count)));
}

/** Picks all right choices and fills up with wrong ones, in their original order. */
function pickAlternatives({ alternatives, total_of_alternatives }: Activity): number[] {
  const [right, wrong] = [true, false].map((is) =>
    alternatives.filter(({ is_correct }) => is_correct === is),
  );
  const room = Math.max(0, Number(total_of_alternatives) - right!.length);
  const chosen = new Set([...right!, ...sampleSize(wrong!, Math.min(wrong!.length, room))]);
  return alternatives.filter((one) => chosen.has(one)).map(({ alternative_id }) => alternative_id);
}

export function pickAtRandom(instance: Instance, round: Round): RandomPicks {
  const pools = round.activities
    .map(({ activity_id }) => findActivity(instance, activity_id))
    .filter(
      ({ enable_alternative_pool, total_of_alternatives }) =>
        enable_alternative_pool && total_of_alternatives,
    );
  return {
    activities: pickActivities(round),
    alternatives: Object.fromEntries(pools.map((one) => [one.activity_id, pickAlternatives(one)])),
  };
}

/**
 * Activities of an attempt, in the order in which it asks them; without an attempt, all activities of the
 * module.
 */
export function activitiesOf(round: Round, attempt?: Attempt): PlacedActivity[] {
  // Activities added after the attempt's end were never asked.
  const wasAsked = ({ placed_at = '' }: PlacedActivity) =>
    !attempt?.ended_at || placed_at <= attempt.ended_at;
  const placed = inOrder(round).filter(wasAsked);
  // Leave out activities that were picked for the attempt but have been removed from the module since.
  return (
    attempt?.drawn.activities?.flatMap((id) => placed.find(({ activity_id }) => activity_id === id) ?? []) ??
    placed
  );
}

export function alternativesOf(activity: Activity, attempt?: Attempt): Alternative[] {
  const drawn = attempt?.drawn.alternatives[activity.activity_id];
  return sortBy(activity.alternatives, ['order']).filter(
    ({ alternative_id }) => drawn?.includes(alternative_id) ?? true,
  );
}
