import type { TrackRoundEntry } from './competitionTracks';

/** Links count towards a track's progress only if they lead to a module. */
export const isRoundCountable = ({ typeround, targettypelink }: Partial<TrackRoundEntry>) =>
  typeround !== 'link' || targettypelink === 'round';
