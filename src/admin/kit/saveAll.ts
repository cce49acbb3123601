import type { AppThunk } from '~/core/store/store';

/** Runs saves side by side and waits for all, also after one has failed: what is busy stays so until the last has ended. */
export const saveAll =
  (saves: AppThunk<Promise<unknown>>[]): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const outcomes = await Promise.allSettled(saves.map((save) => dispatch(save)));
    const failure = outcomes.find((outcome) => outcome.status === 'rejected');
    if (failure) throw failure.reason;
  };
