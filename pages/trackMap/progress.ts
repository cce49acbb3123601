import { trackLinksOf } from '~/core/trackMap/linkedTracks';
import { isRoundCountable } from '~/core/tracks/countableRounds';
import type { TrackMap } from './map';

/** What a preview shows. */
const SOME = 50;

/**
 * How far the learner is on this map, in whole percent: each of its modules counts as much as each track that it leads
 * to. Nothing as long as that is not known.
 */
export function progressOf({ isPreview, layers, rounds, linkedTracks }: TrackMap): number | undefined {
  if (isPreview) return SOME;
  const linkedIds = new Set(trackLinksOf(layers).map(({ trackId }) => String(trackId)));
  if (!rounds || (linkedIds.size > 0 && !linkedTracks)) return;
  // A track without modules has an empty entry.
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
