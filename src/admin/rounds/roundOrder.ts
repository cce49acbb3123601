import { sortBy } from 'es-toolkit';
import { getGeneralCatchError } from '~/core/errors';
import { reloadData } from '~/core/reload';
import { selectIdentity } from '~/core/store/auth';
import type { AppThunk } from '~/core/store/store';
import { movedRecords } from '../list/movedRecords';
import { saveAll } from '../saveAll';
import { moveRoundLink } from './roundRecords';
import { isLink, putRoundOrderAsync, queryRounds, type RoundRow } from './rounds';

export const inTrackOrder = <Row extends Pick<RoundRow, 'trackId' | 'order'>>(rounds: Row[]): Row[] =>
  sortBy(rounds, ['trackId', 'order']);

/** Puts a track's modules in this order; some may have moved when others could not. */
export const saveRoundOrder =
  (trackId: string, roundIds: unknown[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    const rounds = await dispatch(queryRounds(customerId, { trackId, status: 'all' }));
    const moved = movedRecords(inTrackOrder(rounds), roundIds, 'roundId');
    const saves = moved.map((round) =>
      isLink(round)
        ? moveRoundLink(customerId, round.roundId, round.order)
        : putRoundOrderAsync(customerId, round.roundId, round.order),
    );
    await dispatch(saveAll(saves)).catch(getGeneralCatchError);
    dispatch(reloadData('competitionTracks'));
    dispatch(reloadData('roundsAll'));
  };
