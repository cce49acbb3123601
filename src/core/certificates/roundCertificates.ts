import type { Round } from '../round/payload';

/** Whether the learner can have the module's certificate by now. */
export function isRoundCertificateDue(round: Partial<Round>): boolean {
  const { isCertificateEnabled, certificateViewRule, status, completionDate, approved } = round;
  if (isCertificateEnabled === 'false') return false;
  if (certificateViewRule === 'round_completed') return status === 'done' || Boolean(completionDate);
  return certificateViewRule !== 'round_approved' || approved !== 'false';
}
