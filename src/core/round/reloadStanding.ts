import { reloadData } from '../requests/reload';
import { selectIsFetching } from '../store/services';
import type { AppThunk } from '../store/store';

/**
 * Names of the data with progress, points, ranks and coins: in the first row those of an environment, in the
 * second those of the home page.
 */
const STANDING = [
  ...(['competitionTracks', 'userCompetition', 'userRelated'] as const),
  ...(['userCompetitions', 'tracks__homemain', 'generalRankingUser', 'generalRanking'] as const),
];

/** Reloads progress and points on the current page after an answer was sent in the background. */
export const reloadStanding = (): AppThunk => (dispatch, getState) => {
  for (const key of STANDING) dispatch(reloadData(key));
  // A module that is still loading may arrive without the new answer. An open module already has it from the
  // service's reply.
  if (selectIsFetching(getState(), 'competitionRound')) dispatch(reloadData('competitionRound'));
};
