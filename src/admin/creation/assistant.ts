import { FILE_PATIENCE_MS, serverlessRequest } from '~/core/http/httpClients';
import { getTrainingStatus } from '~/core/jobs/trainingStatus';
import { tellFailure } from '~/core/requests/failureMessages';
import { sendOnce, type Trace } from '~/core/requests/sendOnce';
import type { AppThunk } from '~/core/store/store';

/** A track with modules that the AI assistant has proposed. People may change the names. */
export interface ProposedTrack {
  name: string;
  rounds: { name: string }[];
}

interface Description {
  /** the company's description of itself */
  prompt: string;
  language?: QueueLanguage;
}

/** Maximum lengths of names, as in the editors of tracks and modules. */
export const MOST_CHARS = { track: 100, round: 200 };

/** Tracks from the AI assistant may lack fields or have names that are too long. */
const toTrack = ({ name, rounds }: Partial<ProposedTrack>): ProposedTrack => ({
  name: (name ?? '').slice(0, MOST_CHARS.track),
  rounds: (rounds ?? []).map((round) => ({ name: (round.name ?? '').slice(0, MOST_CHARS.round) })),
});

/** Asks the AI assistant to propose tracks for a company. The caller reports failures. */
export const proposeTracks =
  (data: Description): AppThunk<Promise<ProposedTrack[]>> =>
  async (_, getState) => {
    const response = await serverlessRequest<{ message?: { tracks?: Partial<ProposedTrack>[] } }>(
      { url: 'openai/promptCorporateUniversity', method: 'post', data },
      getState,
    );
    return (response.data.message?.tracks ?? []).map(toTrack);
  };

/** The language in which the AI assistant writes. Its service accepts both codes for Portuguese. */
export type QueueLanguage = 'PT_BR' | 'pt-BR';

/** Codes for the records that the AI assistant can create content for. */
export const QUEUE_ENTITIES = { track: 'TR', round: 'RD', activity: 'AT' } as const;

interface QueueMessage {
  entity: (typeof QUEUE_ENTITIES)[keyof typeof QUEUE_ENTITIES];
  customer_id: string;
  language: QueueLanguage;
  competition: { id: number };
  [field: string]: unknown;
}

/**
 * Asks the AI assistant to create content in the background. After a failure, shows an error notice and
 * rejects.
 */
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

/**
 * Finds out whether the AI assistant has accepted a request whose response was lost: the environment then has
 * more open tasks than before.
 */
export function findQueued(
  competitionId: number,
): Pick<Trace<unknown, number | undefined>, 'before' | 'find'> {
  const count = (): AppThunk<Promise<number>> => async (dispatch) =>
    (await dispatch(getTrainingStatus(competitionId))).length;
  return {
    // If the open tasks can't be counted, send the request anyway. `find` then can't tell whether a request
    // with a lost response was accepted.
    before: () => (dispatch) => dispatch(count()).catch(() => undefined),
    find: (before) => async (dispatch) =>
      before !== undefined && (await dispatch(count())) > before ? {} : undefined,
  } satisfies Pick<Trace<object, number | undefined>, 'before' | 'find'>;
}
