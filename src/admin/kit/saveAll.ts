import type { AppThunk } from '~/core/store/store';

/**
 * Runs saves in parallel. Waits for all of them even if one fails, so that the page shows progress until the
 * last has ended.
 */
export const saveAll =
  (saves: AppThunk<Promise<unknown>>[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const outcomes = await Promise.allSettled(saves.map((save) => dispatch(save)));
    const failure = outcomes.find((outcome) => outcome.status === 'rejected');
    if (failure) throw failure.reason;
  };
