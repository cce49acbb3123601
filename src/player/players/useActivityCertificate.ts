import { useEffect, useState } from 'react';
import {
  clearActivityTypeCertificate,
  loadActivityTypeCertificate,
} from '~/core/certificates/certificateActivity';
import type { UserCertificateDetail } from '~/core/certificates/userCertificates';
import type { Round } from '~/core/round/payload';
import { useAppDispatch } from '~/core/store/store';
import { obtainActivityCertificate } from '~/player/players/issueCertificate';
import { useActivityRecord } from './useActivityRecord';

/** Loads the activity's certificate, which the service issues if there is none yet. */
export function useActivityCertificate(competitionId: string, round: Partial<Round>, activityId: string) {
  const dispatch = useAppDispatch();
  const [visit, setVisit] = useState(1);
  const [answer, setAnswer] = useState<{ record?: UserCertificateDetail; error?: unknown }>();

  useActivityRecord(activityId, loadActivityTypeCertificate, clearActivityTypeCertificate);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each activity and visit, whatever the module's state
  useEffect(() => {
    let isAwaited = true;
    const take = (given: typeof answer) => isAwaited && setAnswer(given);
    // A notice has already reported the failure.
    dispatch(obtainActivityCertificate({ competitionId, round, activityId })).then(
      (record) => take({ record }),
      (error: unknown) => take({ error }),
    );
    return () => {
      isAwaited = false;
      setAnswer(undefined);
    };
  }, [dispatch, competitionId, activityId, visit]);

  return { ...answer, isLoading: !answer, retry: () => setVisit(visit + 1) };
}
