import type { SaveNotices } from '~/core/requests/saves';
import { selectResults } from '~/core/store/entities';
import type { AppThunk, StoreState } from '~/core/store/store';
import { loadEditedTracks } from '~/core/tracks/trackLists';
import { selectTranslate, translateAsync } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import { needsCertificates } from '../environments/newEnvironment';
import { nextOrder, proposeDefaultName } from '../kit/defaultName';
import { switchedOff, type Together } from '../kit/editors/mergeChanges';
import type { SaveContext } from '../kit/editors/saveRecordOf';
import { defineRecordLoad, type SideLoad } from '../kit/editors/useRecordLoads';
import { askAboutNewer, compareVersions } from './designer/mapVersions';
import { NO_FILE, storeTrackPage, type TrackValues } from './tracks';

declare module '~/core/store/entityBodies' {
  interface EntityBodies {
    track__inEditor: ResultBody<TrackValues>;
  }
}

const NAME = 'vyx.admin.General.Track';

const loadOthers =
  (customerId: string, competitionId: string): AppThunk<Promise<void>> =>
  async (dispatch) => {
    await dispatch(translateAsync(NAME));
    await dispatch(loadEditedTracks({ customerId, competitionId, skip: 0, take: MAX_TAKE }));
  };

/**
 * Data for `TrackForm` and `TrackFormV2`: the certificates and, for a new track, the environment's other
 * tracks.
 */
const needs: SideLoad[] = [
  needsCertificates,
  {
    entity: 'tracks__inEditor',
    load: (customerId, { trackId, competitionId }) =>
      !trackId && competitionId ? loadOthers(customerId, competitionId) : undefined,
  },
];

/** An unused name for a new track, and the place behind the environment's other tracks. */
export function nameAndPlace(state: StoreState) {
  const others = selectResults(state, 'tracks__inEditor');
  const names = others.map(({ description }) => description);
  return { description: proposeDefaultName(selectTranslate(state)(NAME), names), order: nextOrder(others) };
}

/** How both track forms load, read and save a track. */
export const trackRow = {
  form: 'editorTrackForm',
  entity: 'track__inEditor',
  load: defineRecordLoad('track__inEditor', 'tracks'),
  param: 'trackId',
  path: 'tracks',
  id: 'track_id',
  findNew: {
    by: 'description',
    list: (customerId: string, { competition_id: competitionId }: TrackValues) =>
      loadEditedTracks({ customerId, competitionId, skip: 0, take: MAX_TAKE, status: 'all' }),
  },
  needs,
  spent: { UploadedImage: null },
  together: ((versions) => [
    ['UploadedImage', 'json_data'],
    // If two administrators change a track, all three fields must come from the same person: the type decides
    // whether `file` is a page or a picture.
    ['type_id', 'file', 'library_track_id'],
    ...switchedOff([['enable_track_certificate', 'certificate_id']], versions),
  ]) as Together<TrackValues>,
  prepare: compareVersions,
  question: askAboutNewer,
  read: (track: TrackValues): TrackValues => ({ ...track, file: track.file === NO_FILE ? '' : track.file }),
  store: (record: object & { customerId: string }, _: TrackValues, __: SaveContext, notices: SaveNotices) =>
    storeTrackPage(record, notices),
  reload: ['competitionTracks'],
} as const;
