import { snakeCase, sortBy } from 'es-toolkit';
import { getGeneralCatchError } from '~/core/errors';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { reloadData } from '~/core/reload';
import { selectResults } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import type { TrackRow } from '~/core/tracks/trackLists';
import type { TrackRecord } from '~/core/tracks/trackRecords';
import { movedRecords } from '../list/movedRecords';
import { saveAll } from '../saveAll';
import { storeTrack } from './tracks';

/** A row as its record; a track whose picture is not sent keeps the one that it has. */
const recordOf = (track: TrackRow) => ({
  ...(Object.fromEntries(
    Object.entries(track).map(([name, value]) => [snakeCase(name), value]),
  ) as Partial<TrackRecord>),
  file: null,
});

export const inOrder = <Row extends Pick<TrackRow, 'order' | 'description'>>(tracks: Row[]): Row[] =>
  sortBy(tracks, ['order', ({ description }) => description.toLowerCase()]);

/** Saves the new order of a page of the list; some may have moved when others could not. */
export const saveTrackOrder =
  (page: Pick<TrackRow, 'trackId'>[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const moved = movedRecords(inOrder(selectResults(getState(), 'tracks__inList')), page, 'trackId');
    await dispatch(saveAll(moved.map((track) => storeTrack(recordOf(track))))).catch(getGeneralCatchError);
    dispatch(reloadData(ReloadKey.competitionTracks));
  };
