/*
 * Lists the tracks that contain the open module, each row leading to the track editor in use. The
 * rows come from their own request and store entity, and recordList turns the description of the
 * list into a component. One such component is made in advance for each of the two track editors,
 * and TracksOfRound picks one.
 */
import { defineLoad } from '~/core/requests/defineLoad';
import { useAppSelector } from '~/core/store/store';
import { trackTypeOf } from '~/data/trackTypes';
import { recordList } from '../kit/list/recordList';
import { screenInUse } from '../screensV2';

interface RoundTrack {
  trackId: number;
  trackOrder: number;
  trackName: string;
  trackTypeId: string;
  trackStatus: boolean;
  competitionId?: number;
  competitionName: string;
}

/**
 * Declaration merging adds this entity to the store's types, so that loads and selectors for it
 * are typed.
 */
declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    tracksRelatedToRound: ListBody<RoundTrack>;
  }
}

const loadTracksRelatedToTheRound = defineLoad({
  entity: 'tracksRelatedToRound',
  request: (customerId: string, roundId: string) => ({ url: `/${customerId}/rounds/${roundId}/roundTracks` }),
});

const tracksOfRound = (edit: 'track/edit' | 'trackV2/edit') =>
  recordList({
    label: 'vyx.admin.TrackList.Track',
    plural: 'vyx.admin.editorNavBar.Tracks',
    command: 'track/all',
    testId: 'TracksOfRound',
    entity: 'tracksRelatedToRound',
    load: (customerId, { roundId = '' }) => loadTracksRelatedToTheRound(customerId, roundId),
    // The type id is replaced by its translated label and the status by yes or no; trackId stays
    // as loaded because the edit address needs it.
    read: (track: RoundTrack, t) => ({
      ...track,
      trackTypeId: t(trackTypeOf({ typeId: track.trackTypeId }).label ?? ''),
      trackStatus: t(track.trackStatus ? 'general_yes' : 'general_no'),
    }),
    id: 'trackId',
    name: 'trackName',
    columns: {
      trackId: { label: '#' },
      trackOrder: { label: 'vyx.admin.RoundFormV2.TrackOrder' },
      trackName: { label: 'vyx.admin.RoundFormV2.TrackName' },
      trackTypeId: { label: 'vyx.admin.RoundFormV2.TrackType' },
      trackStatus: { label: 'vyx.admin.TrackList.Status' },
      competitionName: { label: 'vyx.admin.RoundFormV2.TrackEnvironment' },
    },
    edit: { command: edit, params: { trackId: 'trackId' } },
  });

/**
 * Built once rather than while rendering, since React would treat a new component on each render
 * as a different one and lose its state.
 */
const LISTS = { 'track/edit': tracksOfRound('track/edit'), 'trackV2/edit': tracksOfRound('trackV2/edit') };

export function TracksOfRound() {
  // The cast isn't checked: a screen without an entry in LISTS would make List undefined, and
  // rendering would throw.
  const edit = useAppSelector((state) => screenInUse(state, 'track/edit')) as keyof typeof LISTS;
  const List = LISTS[edit];
  return <List />;
}
