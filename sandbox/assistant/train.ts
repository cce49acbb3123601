/*
 * Carries out one training job, chosen by the `part` of its order: a picture for an environment, a
 * picture for a module, or a module's activities. Results are written straight into the world's
 * records, and nothing is returned but `true`. Each part first checks whether its result exists,
 * so running a job twice changes nothing.
 */
import { creationBy } from '../kit/authors';
import { Clock } from '../kit/clock';
import type { JobCall } from '../kit/workshop';
import { readActivities } from '../seed/activities';
import { findRound } from '../world/rounds';
import { findEnvironment } from '../world/standings';
import type { TrainingOrder } from '../world/training';
import { textFor } from './library';

type TrainingCall = JobCall<'training'>;

const PICTURES = 8;

/**
 * The remainder picks one of eight pictures, the same one each time for an id: 10 gives 2, and so
 * picture 03.
 */
const pictureFor = (id: number) =>
  `{origin}/files/_system/rounds/round-background-0${(id % PICTURES) + 1}.jpg`;

const roundIn = ({ instance, order }: TrainingCall) => findRound(instance, order.round_id ?? 0).round;

function fill(call: TrainingCall) {
  const { world, instance, person, now } = call;
  const round = roundIn(call);
  // A module that already has activities, from an administrator or an earlier job, stays as it is.
  if (round.activities.length) return;
  const folder = `{origin}/files/${instance.customer_id}/atividades`;
  const made = readActivities([textFor(round.name)], world.last_id + 1, folder);
  // Moves the world's counter past the new ids, so that the next record doesn't reuse one.
  world.last_id += made.length;
  const creation = creationBy({ person, clock: new Clock(now) });
  instance.activities.push(...made.map((activity) => ({ ...activity, ...creation })));
  // The module refers to the activities by id, while their content is in the instance's list; both
  // must be filled.
  round.activities = made.map(({ activity_id }, order) => ({ activity_id, order, weight: 1 }));
}

/**
 * Creates the picture of an environment or a module, or the module's activities. Keeps existing ones, because
 * clients may repeat a request.
 */
const MAKE: Record<TrainingOrder['part'], (call: TrainingCall) => void> = {
  environment: ({ instance, order }) => {
    const { record } = findEnvironment(instance, order.competition_id);
    record.competition_thumbnail_url ||= pictureFor(order.competition_id);
  },
  picture: (call) => {
    const round = roundIn(call);
    round.thumbnail ||= pictureFor(round.round_id);
  },
  activities: fill,
};

export function train(call: TrainingCall): true {
  MAKE[call.order.part](call);
  return true;
}
