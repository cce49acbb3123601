import type { TrackLayer } from '~/core/trackMap/layers';
import type { LinkedTrack } from '~/core/trackMap/linkedTracks';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';

/** Data of a map. Fields are undefined until the application has sent them. */
export interface TrackMap {
  layers: TrackLayer[];
  /** Whether the map is shown in the designer, where administrators drag pins and there is no learner. */
  isPreview: boolean;
  rounds?: TrackRoundEntry[];
  /** The learner's progress in linked tracks. */
  linkedTracks?: LinkedTrack[];
  labels?: Record<string, { text?: string } | undefined>;
}

export const textOf = ({ labels }: TrackMap, key: string) => labels?.[key]?.text ?? '';

/**
 * Returns the module at the pin's `roundOrder`. Use `isRoundPin` to check that the pin leads to a module,
 * because a pin keeps its `roundOrder` when administrators give it another target.
 */
export const roundOf = ({ rounds }: TrackMap, layer: TrackLayer): TrackRoundEntry | undefined =>
  layer.type === 'pin' ? rounds?.[(layer.attr.action.roundOrder ?? 0) - 1] : undefined;

export const isRoundPin = (layer: TrackLayer) => layer.type === 'pin' && layer.attr.action.id === 'goRound';

export const linkedTrackOf = ({ linkedTracks }: TrackMap, layer: TrackLayer): LinkedTrack | undefined =>
  layer.type === 'pin' && layer.attr.action.id === 'goTrack'
    ? linkedTracks?.find(({ trackId }) => String(trackId) === String(layer.attr.action.trackId))
    : undefined;
