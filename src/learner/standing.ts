import { loadUserCompetition, selectUserCompetition } from '~/core/environment/userCompetitions';
import { loadUserRelated, selectUserRelated } from '~/core/environment/userRelated';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import type { AppThunk, StoreState } from '~/core/store/store';

/** Loads the learner's summary, with name and coins, and their points and role in an environment. */
export const loadStanding =
  (competitionId: string): AppThunk =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    dispatch(loadUserCompetition(customerId, userId, competitionId));
    dispatch(loadUserRelated(customerId, userId, competitionId));
  };

/** The error of the request if the learner's points, role or coins could not be loaded. */
export function selectStandingError(state: StoreState) {
  const missing = [
    ...(selectUserCompetition(state).competitionId ? [] : (['userCompetition'] as const)),
    ...(selectUserRelated(state).userId ? [] : (['userRelated'] as const)),
  ];
  return missing.map((name) => selectServiceError(state, name)).find(({ message }) => message !== undefined);
}
