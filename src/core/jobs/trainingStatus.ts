/*
 * Asks for the training jobs of one `competitionId` and turns a null response into an empty list,
 * so that callers can go through the result without a check.
 */
import { serverlessRequest } from '../http/httpClients';
import type { AppThunk } from '../store/store';

/** A job of the assistant that creates environments. */
export interface TrainingJob {
  status: 'PENDING' | 'IN_PROGRESS' | 'COMPLETED' | 'FAILED';
}

export const getTrainingStatus =
  (competitionId: string | number): AppThunk<Promise<TrainingJob[]>> =>
  async (_, getState) => {
    const request = {
      url: '/zenu/queue/training-status',
      params: { competitionId: Number(competitionId) },
    };
    return (await serverlessRequest<TrainingJob[] | null>(request, getState)).data ?? [];
  };
