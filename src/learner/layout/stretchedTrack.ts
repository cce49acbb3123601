/*
 * Builds two selectors that tell whether a track is stretched.
 */
import { sameId } from '~/core/legacy';
import type { StoreState } from '~/core/store/store';
import { selectCompetitionTracks } from '~/core/tracks/selectors';
import { trackTypeOf } from '~/data/trackTypes';

/** Whether the track in the address uses the page's whole height or width. */
const isStretched =
  (side: 'expandListHeight' | 'expandListWidth') => (state: StoreState, trackId?: string) => {
    // An address without a matching track gives undefined, and thus false below. The flag must be
    // the text "1", and the track's type must permit stretching too.
    const track = selectCompetitionTracks(state).find((candidate) => sameId(candidate.trackId, trackId));
    return track?.[side] === '1' && trackTypeOf(track).isStretchable === true;
  };

export const selectIsTrackHigh = isStretched('expandListHeight');
export const selectIsTrackWide = isStretched('expandListWidth');
