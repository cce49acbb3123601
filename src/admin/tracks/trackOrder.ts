/*
 * Sorts tracks and stores a rearranged order. The thunk reads the environment's tracks, sorts
 * them, lets the caller's function rearrange their ids and builds one save for each record that
 * `movedRecords` returns. Once the saves have ended, it requests a reload of two track lists,
 * whether or not a save failed.
 */
import { sortBy } from 'es-toolkit';
import { logFailure } from '~/core/log';
import { reloadData } from '~/core/requests/reload';
import { IN_PASSING } from '~/core/requests/saves';
import { selectIdentity } from '~/core/store/auth';
import type { ListBody, ResultBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import { loadListedTracks, type TrackRow } from '~/core/tracks/trackLists';
import { MAX_TAKE } from '~/data/listConstants';
import { changeStored, fetchNewest } from '../kit/changeStored';
import { movedRecords } from '../kit/list/movedRecords';
import type { Reorder } from '../kit/list/useRecordOrder';
import { saveAll } from '../kit/saveAll';
import { trackRow } from './trackRecord';
import { storeTrack, type TrackValues } from './tracks';

/**
 * Tracks with the same `order` follow their description, ignoring case: "b" (1), "A" (1), "c" (0)
 * become "c", "A", "b". The result is a new array.
 */
export const inOrder = <Row extends Pick<TrackRow, 'order' | 'description'>>(tracks: Row[]): Row[] =>
  sortBy(tracks, ['order', ({ description }) => description.toLowerCase()]);

/** Saves a new order of an environment's tracks. Some places may be saved although others fail. */
export const saveTrackOrder =
  (competitionId: string, reorder: Reorder<number>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const all = loadListedTracks({ customerId, competitionId, skip: 0, take: MAX_TAKE, status: 'all' });
    const tracks = await dispatch(fetchNewest(all, ({ results = [] }: ListBody<TrackRow>) => results));
    // `reorder` and `movedRecords` both start from the `inOrder` sequence, so the new ids are
    // compared with the order they were made from.
    const trackIds = reorder(inOrder(tracks).map(({ trackId }) => trackId));
    const saves = movedRecords(inOrder(tracks), trackIds, 'trackId').map(({ trackId, order }) =>
      changeStored({
        load: trackRow.load(customerId, String(trackId)),
        find: ({ result }: ResultBody<TrackValues>) => result,
        // Without a new picture, the service keeps the stored one.
        change: () => ({ order, file: null }),
        save: (track) => storeTrack(track, IN_PASSING),
      }),
    );
    // The catch turns a failure into a log entry, so the reloads below still run and the returned
    // promise resolves.
    await dispatch(saveAll(saves)).catch(logFailure);
    dispatch(reloadData('competitionTracks'));
    dispatch(reloadData('tracks__inEditor'));
  };
