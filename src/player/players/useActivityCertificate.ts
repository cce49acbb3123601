import { useEffect, useState } from 'react';
import { useSearchParams } from 'react-router';
import {
  clearActivityTypeCertificate,
  loadActivityTypeCertificate,
} from '~/core/certificates/certificateActivity';
import { obtainActivityCertificate } from '~/core/certificates/issueCertificate';
import type { UserCertificateDetail } from '~/core/certificates/userCertificates';
import type { Round } from '~/core/round/payload';
import { selectIdentity } from '~/core/store/auth';
import { useAppDispatch, useAppSelector } from '~/core/store/store';

/** The certificate of an activity, issued to whoever has none yet. */
export function useActivityCertificate(competitionId: string, round: Partial<Round>, activityId: string) {
  const dispatch = useAppDispatch();
  const { customerId } = useAppSelector(selectIdentity);
  // The activity's editor opens over the player and reads the same record.
  const isEdited = useSearchParams()[0].has('editor');
  const [visit, setVisit] = useState(1);
  const [answer, setAnswer] = useState<{ record?: UserCertificateDetail }>();

  useEffect(() => {
    if (isEdited) return;
    dispatch(loadActivityTypeCertificate(customerId, activityId));
    return () => {
      dispatch(clearActivityTypeCertificate());
    };
  }, [dispatch, customerId, activityId, isEdited]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each activity and visit, whatever the module's state
  useEffect(() => {
    let isAwaited = true;
    const take = (record?: UserCertificateDetail) => isAwaited && setAnswer({ record });
    // A notice has told of a failure.
    dispatch(obtainActivityCertificate({ competitionId, round, activityId })).then(take, () => take());
    return () => {
      isAwaited = false;
      setAnswer(undefined);
    };
  }, [dispatch, competitionId, activityId, visit]);

  return { record: answer?.record, isLoading: !answer, retry: () => setVisit(visit + 1) };
}
