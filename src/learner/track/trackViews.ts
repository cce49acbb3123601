/*
 * Picks the component that shows a track: `viewOf` goes through the rows of `VIEWS` in order and
 * returns the view of the first row whose `isFor` accepts the track. Two views load lazily, while
 * `TrackDefault` is imported directly.
 */
import type { ComponentType } from 'react';
import { webAddress } from '~/core/addresses/addresses';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { isGalleryTrack } from '~/core/tracks/trackRules';
import { trackTypeOf } from '~/data/trackTypes';
import { lazyScreen } from '~/shell/loading/lazyScreen';
import { TrackDefault } from './TrackDefault';
import type { StartRound } from './useRoundStart';

export interface TrackViewProps {
  track: CompetitionTrack;
  startRound: StartRound;
}

interface ViewRow {
  isFor: (track: CompetitionTrack) => boolean;
  View: ComponentType<TrackViewProps>;
}

/** Views for tracks. The first matching row is used; the last one matches every track. */
const VIEWS: ViewRow[] = [
  {
    isFor: isGalleryTrack,
    View: lazyScreen(() => import('./gallery/TrackThumbnail'), 'TrackThumbnail'),
  },
  {
    isFor: (track) => trackTypeOf(track).isPage === true && webAddress(track.file) !== undefined,
    View: lazyScreen(() => import('./map/TrackExternal'), 'TrackExternal'),
  },
  { isFor: () => true, View: TrackDefault },
];

/**
 * The `!` holds because the last row's `isFor` returns true for any track, so `find` has a match.
 */
export const viewOf = (track: CompetitionTrack) => VIEWS.find(({ isFor }) => isFor(track))!.View;
