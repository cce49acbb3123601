import { sortBy } from 'es-toolkit';
import type { Instance } from '../world/instance';
import type { Job, JobKind, JobKinds } from '../world/jobs';
import { findPerson, type Person } from '../world/people';
import type { World } from '../world/world';
import type { Clock } from './clock';
import type { Faults } from './faults';
import type { FileStore } from './fileStore';

interface Ground {
  world: World;
  clock: Clock;
  files: FileStore;
  faults: Faults;
}

/** A job as its function receives it. `now` is the time at which the job ends. */
export interface JobCall<Kind extends JobKind> extends Omit<Ground, 'clock' | 'faults'> {
  instance: Instance;
  /** The person who ordered the job. */
  person: Person;
  order: JobKinds[Kind]['order'];
  now: Date;
}

/** Functions that carry out each kind of job. A thrown error is stored as the reason of the failure. */
export type Work = {
  [Kind in JobKind]: (call: JobCall<Kind>) => JobKinds[Kind]['result'] | Promise<JobKinds[Kind]['result']>;
};

async function carryOut<Kind extends JobKind>({ world, files, faults }: Ground, job: Job<Kind>, work: Work) {
  try {
    if (faults.take(`JOB ${job.kind}`)) throw new Error('Não foi possível concluir.');
    const instance = world.instances.find(({ customer_id }) => customer_id === job.customer_id)!;
    const person = findPerson(instance, job.user_id);
    const now = new Date(job.ends_at);
    job.result = await work[job.kind]({ world, files, instance, person, now, order: job.order });
  } catch (failure) {
    job.error = failure instanceof Error ? failure.message : String(failure);
  }
}

/**
 * Returns a function that carries out all jobs that are due. Call it before each request, so that requests
 * find finished jobs.
 */
export function createWorkshop(ground: Ground, work: Work) {
  let last = Promise.resolve();

  async function doDueJobs() {
    const { world, clock } = ground;
    const due = world.jobs.filter(
      ({ result, error, is_aborted, ends_at }) =>
        !result && error === undefined && !is_aborted && new Date(ends_at) <= clock.now(),
    );
    for (const job of sortBy(due, ['ends_at'])) await carryOut(ground, job, work);
  }

  return () => {
    last = last.then(doDueJobs);
    return last;
  };
}
