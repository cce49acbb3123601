import { loadUserCompetition, selectUserCompetition } from '~/core/environment/userCompetitions';
import { loadUserRelated, selectUserRelated } from '~/core/environment/userRelated';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import type { AppThunk, StoreState } from '~/core/store/store';

/** Who the learner is and where they stand in an environment. */
export const loadStanding =
  (competitionId: string): AppThunk =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    dispatch(loadUserCompetition(customerId, userId, competitionId));
    dispatch(loadUserRelated(customerId, userId, competitionId));
  };

const hasFailed = (state: StoreState, name: 'userCompetition' | 'userRelated') =>
  Boolean(selectServiceError(state, name).message);

/** Nothing is known of one of the two, and nothing is on its way. */
export const selectHasStandingFailed = (state: StoreState) =>
  (!selectUserCompetition(state).competitionId && hasFailed(state, 'userCompetition')) ||
  (!selectUserRelated(state).userId && hasFailed(state, 'userRelated'));
