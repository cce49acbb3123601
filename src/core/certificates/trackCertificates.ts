import { isTrue, sameId } from '../legacy';
import type { CompetitionTrack } from '../tracks/competitionTracks';
import { isTrackApproved, isTrackCompleted } from '../tracks/selectors';
import type { TrackRow } from '../tracks/trackLists';
import { isAllRoundsApprovedRule, isAllRoundsCompletedRule } from '../tracks/trackRules';

/** False if the service says that this learner can't get a certificate for the track. */
export const mayHaveCertificate = ({ canPrintCertificate }: CompetitionTrack) =>
  canPrintCertificate !== 'false';

/**
 * Whether the learner has met the conditions for the track's certificate. `records` hold the current settings
 * of the tracks.
 */
export function isTrackCertificateDue(track: CompetitionTrack, records: TrackRow[]): boolean {
  const { trackId } = track;
  const record = records.find((row) => sameId(row.trackId, trackId));
  const isEnabled = record ? record.enableTrackCertificate : isTrue(track.enableTrackCertificate);
  if (!mayHaveCertificate(track) || !isEnabled) return false;
  if (isAllRoundsApprovedRule(records, trackId)) return isTrackApproved([track], trackId);
  if (isAllRoundsCompletedRule(records, trackId)) return isTrackCompleted([track], trackId);
  return true;
}
