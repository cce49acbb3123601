import { snakeCase, sortBy } from 'es-toolkit';
import { getGeneralCatchError } from '~/core/errors';
import { ReloadKey } from '~/core/loads/reloadKeys';
import { reloadData } from '~/core/reload';
import { selectResults } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import type { TrackRow } from '~/core/tracks/trackLists';
import type { TrackRecord } from '~/core/tracks/trackRecords';
import { saveAll } from '../saveAll';
import { storeTrack } from './tracks';

type Ordered = Pick<TrackRow, 'trackId' | 'order'>;

/**
 * The tracks whose stored place is no longer theirs, with the new one, after those of a page were put in another order.
 * Stored places may have gaps, so tracks that nobody touched can be among them.
 */
export function movedTracks<Row extends Ordered>(all: Row[], page: Ordered[]): Row[] {
  const byId = new Map(all.map((track) => [track.trackId, track]));
  const inPage = new Set(page.map(({ trackId }) => trackId));
  const first = all.findIndex(({ trackId }) => inPage.has(trackId));
  const moved = page.flatMap(({ trackId }) => byId.get(trackId) ?? []);
  return all
    .toSpliced(first, moved.length, ...moved)
    .flatMap((track, place) => (track.order === place + 1 ? [] : { ...track, order: place + 1 }));
}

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
  (page: Ordered[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const moved = movedTracks(inOrder(selectResults(getState(), 'tracks__inEditor')), page);
    await dispatch(saveAll(moved.map((track) => storeTrack(recordOf(track))))).catch(getGeneralCatchError);
    dispatch(reloadData(ReloadKey.competitionTracks));
  };
