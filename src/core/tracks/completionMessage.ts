import { shownByScreen } from '../loads/loadEntity';
import { selectIdentity } from '../store/auth';
import type { AppThunk } from '../store/store';
import { hostWindow, tellHostWindow } from '../windows/hostWindow';
import { type CompetitionTrack, loadCompetitionTracks } from './competitionTracks';
import { selectCompetitionCompleted, selectTracksOfCompetition } from './selectors';

/** Tells the page around the application that everything in these tracks is done, which are all of an environment's. */
export const tellCompletion = (tracks: CompetitionTrack[]) =>
  tellHostWindow('onCompetitionCompleted', {
    competitionTracks: tracks.map(({ trackId }) => ({ trackId })),
  });

/** The same as soon as a module is over: many close the window there. */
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
