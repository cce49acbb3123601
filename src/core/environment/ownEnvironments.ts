import { isEmptyObject } from 'es-toolkit';
import { useEffect } from 'react';
import { selectIdentity } from '../store/auth';
import { selectServiceError } from '../store/services';
import { type AppThunk, type StoreState, useAppDispatch, useAppSelector } from '../store/store';
import { loadUserCompetitions, selectUserCompetitions, type UserCompetition } from './userCompetitions';

// No screen is the first to need them: any may be opened by a reload.

const areMissing = ({ entities }: StoreState) => isEmptyObject(entities.userCompetitions ?? {});

/** The learner's environments, asked for unless they are known. */
export const askOwnEnvironments = (): AppThunk<Promise<UserCompetition[]>> => async (dispatch, getState) => {
  if (areMissing(getState())) {
    const { customerId, userId } = selectIdentity(getState());
    await dispatch(loadUserCompetitions(customerId, userId));
  }
  return selectUserCompetitions(getState());
};

/** The same for a view that shows something of them; nothing while they are on their way. */
export function useOwnEnvironments(isNeeded = true): UserCompetition[] | undefined {
  const dispatch = useAppDispatch();
  const { userId } = useAppSelector(selectIdentity);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another person has others
  useEffect(() => {
    if (isNeeded) dispatch(askOwnEnvironments());
  }, [dispatch, isNeeded, userId]);
  const environments = useAppSelector((state) => selectUserCompetitions(state));
  const areComing = useAppSelector(
    (state) => areMissing(state) && selectServiceError(state, 'userCompetitions').message === undefined,
  );
  return areComing ? undefined : environments;
}

/** The one that is marked as the place where a person starts. */
export const initialOf = (environments: UserCompetition[] = []): number | undefined =>
  environments.findLast(({ initialCompetition }) => initialCompetition)?.competitionId;

/** The same, or the first one where none is marked. */
export const firstOf = (environments: UserCompetition[] = []): number | undefined =>
  initialOf(environments) ?? environments[0]?.competitionId;
