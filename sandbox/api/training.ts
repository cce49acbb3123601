/*
 * Queues work for the assistant and reports how far it has got, and answers web searches and track
 * proposals directly. `queue` works out from the shape of a message which part is wanted and adds
 * a job with a matching duration. The status call later finds that job by its environment and
 * derives its state from the current time.
 */
import { proposeTracks } from '../assistant/library';
import { searchWeb } from '../assistant/web';
import type { Call, Family } from '../kit/family';
import { refuse } from '../kit/refusal';
import { addJob, type JobStatus, jobsOf, statusOfJob } from '../world/jobs';
import { findEnvironment } from '../world/standings';
import type { TrainingOrder } from '../world/training';

/**
 * The service has one word for both ways of ending without a result, so `failed` and `aborted`
 * can't be told apart in the answer.
 */
const STATUSES: Record<JobStatus, string> = {
  waiting: 'PENDING',
  inprogress: 'IN_PROGRESS',
  success: 'COMPLETED',
  failed: 'FAILED',
  aborted: 'FAILED',
};

/** Seconds that the assistant takes for each kind of job. */
const SECONDS: Record<TrainingOrder['part'], number> = { environment: 1, picture: 1, activities: 2 };

interface Message {
  competition: { id: number };
  /** Record of a new module, or the id of the module for which activities are requested. */
  round?: { round_id?: number; id?: number };
  activity?: object;
}

/**
 * `activity` is tested first because such a message can also name a round, and would otherwise
 * count as a request for a picture.
 */
function partIn({ round, activity }: Message): TrainingOrder['part'] {
  if (activity) return 'activities';
  return round ? 'picture' : 'environment';
}

function queue({ world, instance, person, clock, body }: Call) {
  const { message } = body<{ message: Message }>();
  const { record } = findEnvironment(instance, message.competition.id);
  const part = partIn(message);
  // A message with an activity and a round with `id` 7 gives the part `activities` and `round_id`
  // 7, and takes 2 seconds. If both ids are sent, `round_id` wins.
  const order = {
    part,
    competition_id: record.competition_id,
    round_id: message.round?.round_id ?? message.round?.id,
  };
  addJob(world, { instance, person, now: clock.now(), kind: 'training', seconds: SECONDS[part], order });
  // The answer carries no job id. Progress is asked for by environment through `training-status`.
  return {};
}

/** Requests to the assistant, which creates content in the background. */
export const training: Family = {
  people: {
    'GET /sls/zenu/queue/training-status': ({ world, instance, query, clock }) =>
      jobsOf(world, instance, 'training')
        .filter(({ order }) => String(order.competition_id) === query.get('competitionId'))
        .map((job) => ({ status: STATUSES[statusOfJob(job, clock.now())] })),
  },
  editors: {
    'activity/edit': {
      'POST /api/:customerId/robot/ai': ({ body }) => {
        const { searchTerm, searchType } = body<{ searchTerm: string; searchType: string }>();
        return searchWeb(searchTerm, searchType);
      },
    },
    smartWizard: {
      'POST /sls/openai/promptCorporateUniversity': ({ body }) => {
        const { prompt = '' } = body<{ prompt?: string }>();
        // A prompt of spaces alone is refused like a missing one.
        if (!prompt.trim()) throw refuse(400, 'Descreva a empresa.');
        return { message: { tracks: proposeTracks(prompt) } };
      },
      'POST /sls/zenu/queue/send': queue,
    },
  },
};
