import type { Family } from '../kit/family';
import type { TrainingJob } from '../world/training';

function statusOf({ begins_at, ends_at }: TrainingJob, now: Date): string {
  if (now < new Date(begins_at)) return 'PENDING';
  return now < new Date(ends_at) ? 'IN_PROGRESS' : 'COMPLETED';
}

export const training: Family = {
  people: {
    'GET /sls/zenu/queue/training-status': ({ instance, query, clock }) =>
      instance.training_jobs
        .filter(({ competition_id }) => String(competition_id) === query.get('competitionId'))
        .map((job) => ({ status: statusOf(job, clock.now()) })),
  },
};
