import { shownByScreen } from '../requests/loadEntity';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { hostWindow, tellHostWindow } from '../windows/hostWindow';
import { type CompetitionTrack, loadCompetitionTracks } from './competitionTracks';
import { selectCompetitionCompleted, selectTracksOfCompetition } from './selectors';

/**
 * Tells the page around the application that a whole environment is completed. `tracks` are all of its
 * tracks.
 */
export const tellCompletion = (tracks: CompetitionTrack[]) =>
  tellHostWindow('onCompetitionCompleted', {
    competitionTracks: tracks.map(({ trackId }) => ({ trackId })),
  });

/** Checks for completion as soon as a module ends, because many people then close the window. */
export const tellIfCompleted =
  (competitionId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!hostWindow()) return;
    const { customerId, userId } = selectIdentity(getState());
    const load = loadCompetitionTracks(customerId, userId, competitionId, 'Track');
    await dispatch(shownByScreen('competitionTracks', load));
    const tracks = selectTracksOfCompetition(getState(), competitionId);
    if (tracks.length && selectCompetitionCompleted(getState())) tellCompletion(tracks);
  };
