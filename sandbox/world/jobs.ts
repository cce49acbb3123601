import { randomUUID } from 'node:crypto';
import { addSeconds, max } from 'date-fns';
import type { ImportOrder, ImportResult } from './imports';
import type { Instance } from './instance';
import type { Person } from './people';
import type { ExportOrder, ExportResult } from './reportExports';
import type { TrainingOrder } from './training';
import type { World } from './world';

/** For each kind of background job, what people ask for and what the finished job returns. */
export interface JobKinds {
  export: { order: ExportOrder; result: ExportResult };
  import: { order: ImportOrder; result: ImportResult };
  training: { order: TrainingOrder; result: true };
}

export type JobKind = keyof JobKinds;

/** A background task. */
export interface Job<Kind extends JobKind = JobKind> {
  id: string;
  kind: Kind;
  customer_id: string;
  user_id: number;
  requested_at: string;
  begins_at: string;
  ends_at: string;
  order: JobKinds[Kind]['order'];
  is_aborted?: boolean;
  /** Set when the job is done. */
  result?: JobKinds[Kind]['result'];
  /** Message for the person if the job has failed. */
  error?: string;
}

export type JobStatus = 'waiting' | 'inprogress' | 'success' | 'failed' | 'aborted';

export function statusOfJob({ is_aborted, result, error, begins_at }: Job, now: Date): JobStatus {
  if (is_aborted) return 'aborted';
  if (error !== undefined) return 'failed';
  if (result) return 'success';
  return now < new Date(begins_at) ? 'waiting' : 'inprogress';
}

interface Asked<Kind extends JobKind> {
  instance: Instance;
  person: Person;
  now: Date;
  kind: Kind;
  order: JobKinds[Kind]['order'];
  /** Duration of the job, without its time in the queue. */
  seconds: number;
}

const WAITING_SECONDS = 1;

/** Queues a job, which begins when the company's earlier jobs of this kind are over. */
export function addJob<Kind extends JobKind>(
  world: World,
  { instance, person, now, seconds, kind, order }: Asked<Kind>,
): Job<Kind> {
  const before = jobsOf(world, instance, kind).filter(({ is_aborted }) => !is_aborted);
  const begins = max([addSeconds(now, WAITING_SECONDS), ...before.map(({ ends_at }) => new Date(ends_at))]);
  const job: Job<Kind> = {
    id: randomUUID(),
    kind,
    customer_id: instance.customer_id,
    user_id: person.user_id,
    requested_at: now.toISOString(),
    begins_at: begins.toISOString(),
    ends_at: addSeconds(begins, seconds).toISOString(),
    order,
  };
  world.jobs.push(job);
  return job;
}

/** A company's jobs of a kind, oldest first. */
export const jobsOf = <Kind extends JobKind>(
  { jobs }: World,
  { customer_id }: Instance,
  kind: Kind,
): Job<Kind>[] =>
  jobs.filter((job): job is Job<Kind> => job.kind === kind && job.customer_id === customer_id);
