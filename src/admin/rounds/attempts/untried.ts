import { shownByScreen } from '~/core/requests/loadEntity';
import { selectResults } from '~/core/store/entities';
import { selectServiceError } from '~/core/store/services';
import type { AppThunk, StoreState } from '~/core/store/store';
import { mayManageAttempts } from '../roundRights';
import { loadAttempts } from './attempts';

/** Loads one attempt at a module, which is enough to know that there are some. */
export const loadAnyAttempt =
  (customerId: string, roundId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!mayManageAttempts(getState())) return;
    await dispatch(shownByScreen('attempts', loadAttempts(customerId, roundId, undefined, 0, 1)));
  };

/**
 * Whether the module whose attempts were loaded is known to have none. Administrators who may not see
 * attempts can't know.
 */
export const isUntried = (state: StoreState) =>
  mayManageAttempts(state) &&
  selectServiceError(state, 'attempts').message === undefined &&
  selectResults(state, 'attempts').length === 0;
