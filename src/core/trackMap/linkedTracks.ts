import type { TrackLayer } from './layers';

/** How far a learner is in a track that a map leads to, as the page of the map is told. */
export interface LinkedTrack {
  trackId: string | number;
  /** 0 to 100 */
  percentage: number;
  /** the same as a text */
  trackStatus: string;
  /** for a track of the same environment */
  trackName?: string;
}

/** What leads from a map to other tracks. */
export const trackLinksOf = (layers: TrackLayer[]) =>
  layers.flatMap((layer) =>
    layer.type === 'pin' && layer.attr.action.id === 'goTrack' && layer.attr.action.trackId
      ? [layer.attr.action]
      : [],
  );
