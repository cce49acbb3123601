import type { TrackLayer } from '~/core/trackMap/layers';
import type { LinkedTrack } from '~/core/trackMap/linkedTracks';
import type { TrackRoundEntry } from '~/core/tracks/competitionTracks';

/** Everything that is drawn. What the application has not told yet is absent. */
export interface TrackMap {
  layers: TrackLayer[];
  /** in the designer: everything can be picked and dragged, and nothing is known of a learner */
  isPreview: boolean;
  rounds?: TrackRoundEntry[];
  /** how far the learner is in the tracks that pins lead to */
  linkedTracks?: LinkedTrack[];
  labels?: Record<string, { text?: string } | undefined>;
}

export const textOf = ({ labels }: TrackMap, key: string) => labels?.[key]?.text ?? '';

/** The module that a pin opens, or once opened, by its place in the track. */
export const roundOf = ({ rounds }: TrackMap, layer: TrackLayer): TrackRoundEntry | undefined =>
  layer.type === 'pin' ? rounds?.[(layer.attr.action.roundOrder ?? 0) - 1] : undefined;

export const isRoundPin = (layer: TrackLayer) => layer.type === 'pin' && layer.attr.action.id === 'goRound';

export const linkedTrackOf = ({ linkedTracks }: TrackMap, layer: TrackLayer): LinkedTrack | undefined =>
  layer.type === 'pin' && layer.attr.action.id === 'goTrack'
    ? linkedTracks?.find(({ trackId }) => String(trackId) === String(layer.attr.action.trackId))
    : undefined;
