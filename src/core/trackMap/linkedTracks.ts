import type { TrackLayer } from './layers';

/** A learner's progress in a track that a map links to, for the map's page. */
export interface LinkedTrack {
  trackId: string | number;
  /** from 0 to 100 */
  percentage: number;
  /** `percentage` as a text for learners, such as "40% completed" */
  trackStatus: string;
  /** only for tracks of the same environment */
  trackName?: string;
}

/** The links of a map's pins to other tracks. */
export const trackLinksOf = (layers: TrackLayer[]) =>
  layers.flatMap((layer) =>
    layer.type === 'pin' && layer.attr.action.id === 'goTrack' && layer.attr.action.trackId
      ? [layer.attr.action]
      : [],
  );
