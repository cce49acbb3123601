import { useEffect, useState } from 'react';
import { useAppDispatch } from '../store/store';
import { useInterval } from '../time/useInterval';
import { getTrainingStatus, type TrainingJob } from './trainingStatus';

const POLL_MS = 5000;

const NONE: TrainingJob[] = [];

export const isJobRunning = ({ status }: TrainingJob) => status === 'PENDING' || status === 'IN_PROGRESS';

/**
 * The assistant's jobs for an environment, updated while any is running. Set `isExpected` to keep asking
 * before the first job appears.
 */
export function useTrainingJobs(competitionId: string | number, isExpected = false): TrainingJob[] {
  const dispatch = useAppDispatch();
  const [known, setKnown] = useState({ competitionId, jobs: NONE });
  const jobs = known.competitionId === competitionId ? known.jobs : NONE;

  const load = () =>
    dispatch(getTrainingStatus(competitionId)).then(
      (response) => response.length > 0 && setKnown({ competitionId, jobs: response }),
      (error: unknown) => console.error(error),
    );
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each environment
  useEffect(() => {
    if (competitionId) load();
  }, [competitionId]);
  const isOver = jobs.length > 0 ? !jobs.some(isJobRunning) : !isExpected;
  useInterval(load, competitionId && !isOver ? POLL_MS : null);
  return jobs;
}
