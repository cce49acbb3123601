import { trackLinksOf } from '~/core/trackMap/linkedTracks';
import { isRoundCountable } from '~/core/tracks/countableRounds';
import type { TrackMap } from './map';

/** Percentage shown in a preview. */
const SOME = 50;

/**
 * The learner's progress on this map in percent. Modules and linked tracks have equal weight. Undefined until
 * all data have arrived.
 */
export function progressOf({ isPreview, layers, rounds, linkedTracks }: TrackMap): number | undefined {
  if (isPreview) return SOME;
  const linkedIds = new Set(trackLinksOf(layers).map(({ trackId }) => String(trackId)));
  if (!rounds || (linkedIds.size > 0 && !linkedTracks)) return;
  // Skips the single empty entry that the list of a track without modules contains.
  const counted = rounds.filter((round) => round.roundid && isRoundCountable(round));
  const shares = [
    ...counted.map(({ status }) => (status === 'done' ? 100 : 0)),
    ...(linkedTracks ?? [])
      .filter(({ trackId }) => linkedIds.has(String(trackId)))
      .map(({ percentage }) => percentage),
  ];
  if (shares.length === 0) return 0;
  return Math.round(shares.reduce((sum, share) => sum + share, 0) / shares.length);
}
