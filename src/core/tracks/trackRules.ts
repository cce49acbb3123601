import { trackTypeOf } from '~/data/trackTypes';
import { sameId } from '../legacy';
import type { TrackRow } from './trackLists';

type Id = string | number;
type Rule = NonNullable<TrackRow['certificateViewRule']>;

const hasRule = (tracks: TrackRow[], trackId: Id, rule: Rule) =>
  tracks.find((track) => sameId(track.trackId, trackId))?.certificateViewRule === rule;

/** Whether learners must complete all modules of the track to get its certificate. */
export const isAllRoundsCompletedRule = (tracks: TrackRow[], trackId: Id) =>
  hasRule(tracks, trackId, 'all_rounds_completed');
export const isAllRoundsApprovedRule = (tracks: TrackRow[], trackId: Id) =>
  hasRule(tracks, trackId, 'all_rounds_approved');

/** Whether the track is drawn as rows of pictures. */
export function isGalleryTrack(track: { typeId: string; allowThumbnail?: string }): boolean {
  const { isGallery, isList } = trackTypeOf(track);
  return isGallery === true || (isList === true && track.allowThumbnail === '1');
}
