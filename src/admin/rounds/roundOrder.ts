import { sortBy } from 'es-toolkit';
import { getGeneralCatchError } from '~/core/errors';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import type { AppThunk } from '~/core/store/store';
import { movedRecords } from '../list/movedRecords';
import { saveAll } from '../saveAll';
import { moveRoundLink } from './roundRecords';
import { isLink, putRoundOrderAsync, type RoundRow } from './rounds';

export const inTrackOrder = <Row extends Pick<RoundRow, 'trackId' | 'order'>>(rounds: Row[]): Row[] =>
  sortBy(rounds, ['trackId', 'order']);

/** Saves the new order of a page of a track's modules; some may have moved when others could not. */
export const saveRoundOrder =
  (page: Pick<RoundRow, 'roundId'>[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    const { customerId } = selectIdentity(state);
    const moved = movedRecords(inTrackOrder(selectResults(state, 'roundsAll__inList')), page, 'roundId');
    const saves = moved.map((round) =>
      isLink(round)
        ? moveRoundLink(customerId, round.roundId, round.order)
        : putRoundOrderAsync(customerId, round.roundId, round.order),
    );
    await dispatch(saveAll(saves)).catch(getGeneralCatchError);
  };
