import { tellFailure } from '~/core/http/failureMessages';
import { FILE_PATIENCE_MS, serverlessRequest } from '~/core/http/httpClients';
import { sendOnce, type Trace } from '~/core/http/sendOnce';
import { getTrainingStatus } from '~/core/jobs/trainingStatus';
import type { AppThunk } from '~/core/store/store';

/** A track that the assistant has proposed, with its modules; people may have corrected the names. */
export interface ProposedTrack {
  name: string;
  rounds: { name: string }[];
}

interface Description {
  /** what a company says of itself */
  prompt: string;
  language?: QueueLanguage;
}

/** As long as their editors take them. */
export const MOST_CHARS = { track: 100, round: 200 };

/** The assistant writes as it likes: something may be missing, or too long. */
const toTrack = ({ name, rounds }: Partial<ProposedTrack>): ProposedTrack => ({
  name: (name ?? '').slice(0, MOST_CHARS.track),
  rounds: (rounds ?? []).map((round) => ({ name: (round.name ?? '').slice(0, MOST_CHARS.round) })),
});

/** Has the assistant propose tracks for a company. The caller reports a failure. */
export const proposeTracks =
  (data: Description): AppThunk<Promise<ProposedTrack[]>> =>
  async (_, getState) => {
    const answer = await serverlessRequest<{ message?: { tracks?: Partial<ProposedTrack>[] } }>(
      { url: 'openai/promptCorporateUniversity', method: 'post', data },
      getState,
    );
    return (answer.data.message?.tracks ?? []).map(toTrack);
  };

/** The language in which the assistant writes, by either of the names that its queue knows. */
export type QueueLanguage = 'PT_BR' | 'pt-BR';

/** Codes by which the queue tells what it is to work on. */
export const QUEUE_ENTITIES = { track: 'TR', round: 'RD', activity: 'AT' } as const;

interface QueueMessage {
  entity: (typeof QUEUE_ENTITIES)[keyof typeof QUEUE_ENTITIES];
  customer_id: string;
  language: QueueLanguage;
  competition: { id: number };
  [field: string]: unknown;
}

/** Hands the assistant something to fill with contents, in its own time. Rejects after it has told why not. */
export const sendToQueue =
  (message: QueueMessage, trace?: Trace): AppThunk<Promise<unknown>> =>
  async (dispatch) => {
    const send = (): AppThunk<Promise<unknown>> => async (_, getState) => {
      const request = {
        url: 'zenu/queue/send',
        method: 'post',
        data: { message },
        timeout: FILE_PATIENCE_MS,
      } as const;
      return (await serverlessRequest(request, getState)).data;
    };
    try {
      return await dispatch(trace ? sendOnce({ ...trace, send }) : send());
    } catch (error) {
      await dispatch(tellFailure(error, 'vyx.admin.ErrorSave'));
      throw error;
    }
  };

/** Finds out whether the queue has taken a message whose answer was lost: there is more to do for the environment. */
export function findQueued(
  competitionId: number,
): Pick<Trace<unknown, number | undefined>, 'before' | 'find'> {
  const count = (): AppThunk<Promise<number>> => async (dispatch) =>
    (await dispatch(getTrainingStatus(competitionId))).length;
  return {
    // Creating goes on while the queue does not say how far it is.
    before: () => (dispatch) => dispatch(count()).catch(() => undefined),
    find: (before) => async (dispatch) =>
      before !== undefined && (await dispatch(count())) > before ? {} : undefined,
  } satisfies Pick<Trace<object, number | undefined>, 'before' | 'find'>;
}
