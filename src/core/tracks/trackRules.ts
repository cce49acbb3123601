import { TRACK_TYPES } from '~/data/trackTypes';
import { sameId } from '../legacy';
import type { StoreState } from '../store/store';
import { selectTracks } from './trackListSelectors';
import type { TrackRow } from './trackLists';

type Id = string | number;
type Rule = NonNullable<TrackRow['certificateViewRule']>;

const hasRule = (tracks: TrackRow[], trackId: Id, rule: Rule) =>
  tracks.find((track) => sameId(track.trackId, trackId))?.certificateViewRule === rule;

/** A track's certificate is due once all its modules are done, or once all are passed. */
export const isAllRoundsCompletedRule = (tracks: TrackRow[], trackId: Id) =>
  hasRule(tracks, trackId, 'all_rounds_completed');
export const isAllRoundsApprovedRule = (tracks: TrackRow[], trackId: Id) =>
  hasRule(tracks, trackId, 'all_rounds_approved');

export const certificateRuleAllRoundsCompleted = (state: StoreState, trackId: Id) =>
  isAllRoundsCompletedRule(selectTracks(state), trackId);
export const certificateRuleAllRoundsApproved = (state: StoreState, trackId: Id) =>
  isAllRoundsApprovedRule(selectTracks(state), trackId);

const STRETCHABLE: string[] = [
  TRACK_TYPES.TRACK_TYPE_ICONS,
  TRACK_TYPES.TRACK_TYPE_GALLERY,
  TRACK_TYPES.TRACK_TYPE_LIST,
];

/** Custom pages have a size of their own. */
export const isStretchable = ({ typeId }: { typeId: string }) => STRETCHABLE.includes(typeId);

/** Drawn as rows of pictures. */
export const isGalleryTrack = ({ typeId, allowThumbnail }: { typeId: string; allowThumbnail?: string }) =>
  typeId === TRACK_TYPES.TRACK_TYPE_GALLERY ||
  (typeId === TRACK_TYPES.TRACK_TYPE_LIST && allowThumbnail === '1');

const isExpanded = (side: 'expandListHeight' | 'expandListWidth') => (state: StoreState, trackId: Id) => {
  const track = selectTracks(state).find((row) => sameId(row.trackId, trackId));
  return track?.[side] === true && isStretchable(track);
};

export const isTrackExpandListHeight = isExpanded('expandListHeight');
export const isTrackExpandListWidth = isExpanded('expandListWidth');
