/*
 * Saves a changed order of one track's modules. It fetches the newest list, applies the reordering
 * to the sorted ids, saves the modules that moved, and then reloads the lists that show them.
 */
import { sortBy } from 'es-toolkit';
import { logFailure } from '~/core/log';
import { reloadData } from '~/core/requests/reload';
import { selectIdentity } from '~/core/store/auth';
import type { ListBody } from '~/core/store/entityBodies';
import type { AppThunk } from '~/core/store/store';
import { fetchNewest } from '../kit/changeStored';
import { movedRecords } from '../kit/list/movedRecords';
import type { Reorder } from '../kit/list/useRecordOrder';
import { saveAll } from '../kit/saveAll';
import { moveRoundLink } from './roundRecords';
import { isLink, loadListedRounds, putRoundOrderAsync, type RoundRow } from './rounds';

/**
 * Places count within a track, so the track is compared first.
 */
export const inTrackOrder = <Row extends Pick<RoundRow, 'trackId' | 'order'>>(rounds: Row[]): Row[] =>
  sortBy(rounds, ['trackId', 'order']);

/** Saves a new order of a track's modules. Some places may be saved although others fail. */
export const saveRoundOrder =
  (trackId: string, reorder: Reorder<number>): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const load = loadListedRounds(customerId, { trackId, status: 'all' });
    const rounds = await dispatch(fetchNewest(load, ({ results = [] }: ListBody<RoundRow>) => results));
    const roundIds = reorder(inTrackOrder(rounds).map(({ roundId }) => roundId));
    const moved = movedRecords(inTrackOrder(rounds), roundIds, 'roundId');
    // Links have their own address and need a complete record, so they can't share the request of
    // other modules.
    const saves = moved.map((round) =>
      isLink(round)
        ? moveRoundLink(customerId, round.roundId, round.order)
        : putRoundOrderAsync(customerId, round.roundId, round.order),
    );
    // A failure is logged here and goes no further, so the reloads below still run and show which
    // places were stored.
    await dispatch(saveAll(saves)).catch(logFailure);
    dispatch(reloadData('competitionTracks'));
    dispatch(reloadData('roundsAll'));
  };
