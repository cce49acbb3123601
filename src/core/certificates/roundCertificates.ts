import type { Round } from '../round/payload';

/** Whether the learner has met the conditions for the module's certificate. */
export function isRoundCertificateDue(round: Partial<Round>): boolean {
  const { isCertificateEnabled, certificateViewRule, status, completionDate, approved } = round;
  if (isCertificateEnabled === 'false') return false;
  if (certificateViewRule === 'round_completed') return status === 'done' || Boolean(completionDate);
  return certificateViewRule !== 'round_approved' || approved !== 'false';
}
