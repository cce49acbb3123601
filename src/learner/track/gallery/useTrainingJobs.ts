import { useEffect, useState } from 'react';
import { useAppDispatch } from '~/core/store/store';
import { getTrainingStatus, type TrainingJob } from '~/core/trainingStatus';
import { useInterval } from '~/core/useInterval';

const POLL_MS = 5000;

export const isJobRunning = ({ status }: TrainingJob) => status === 'PENDING' || status === 'IN_PROGRESS';

/** What the assistant makes for an environment, asked again for as long as some of it is under way. */
export function useTrainingJobs(competitionId: string): TrainingJob[] {
  const dispatch = useAppDispatch();
  const [jobs, setJobs] = useState<TrainingJob[]>([]);

  const ask = () =>
    dispatch(getTrainingStatus(competitionId)).then(
      (answer) => answer.length > 0 && setJobs(answer),
      (error: unknown) => console.error(error),
    );
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each environment
  useEffect(() => {
    ask();
  }, [competitionId]);
  useInterval(ask, jobs.some(isJobRunning) ? POLL_MS : null);
  return jobs;
}
