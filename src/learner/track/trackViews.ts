import type { ComponentType } from 'react';
import type { CompetitionTrack } from '~/core/tracks/competitionTracks';
import { isGalleryTrack } from '~/core/tracks/trackRules';
import { lazyScreen } from '~/shell/lazyScreen';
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

/** How tracks are drawn. The first row that fits decides, and the last one fits every track. */
const VIEWS: ViewRow[] = [
  {
    isFor: isGalleryTrack,
    View: lazyScreen(() => import('./gallery/TrackThumbnail'), 'TrackThumbnail'),
  },
  { isFor: () => true, View: TrackDefault },
];

export const viewOf = (track: CompetitionTrack) => VIEWS.find(({ isFor }) => isFor(track))!.View;
