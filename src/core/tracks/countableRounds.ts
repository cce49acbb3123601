import type { TrackRoundEntry } from './competitionTracks';

/** A link counts for a track only when it leads to another module. */
export const isRoundCountable = ({ typeround, targettypelink }: Partial<TrackRoundEntry>) =>
  typeround !== 'link' || targettypelink === 'round';
