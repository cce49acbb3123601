import { isTrue, sameId } from '../legacy';
import type { CompetitionTrack } from '../tracks/competitionTracks';
import { isTrackApproved, isTrackCompleted } from '../tracks/selectors';
import type { TrackRow } from '../tracks/trackLists';
import { isAllRoundsApprovedRule, isAllRoundsCompletedRule } from '../tracks/trackRules';

/** Whether the track may have a certificate at all, as far as the learner's own list tells. */
export const mayHaveCertificate = ({ canPrintCertificate }: CompetitionTrack) =>
  canPrintCertificate !== 'false';

/** Whether the learner can have the track's certificate by now. The service's own record of the track decides. */
export function isTrackCertificateDue(track: CompetitionTrack, records: TrackRow[]): boolean {
  const { trackId } = track;
  const record = records.find((row) => sameId(row.trackId, trackId));
  const isEnabled = record ? record.enableTrackCertificate : isTrue(track.enableTrackCertificate);
  if (!mayHaveCertificate(track) || !isEnabled) return false;
  if (isAllRoundsApprovedRule(records, trackId)) return isTrackApproved([track], trackId);
  if (isAllRoundsCompletedRule(records, trackId)) return isTrackCompleted([track], trackId);
  return true;
}
