import { isEmptyObject } from 'es-toolkit';
import { useEffect } from 'react';
import { selectIdentity } from '../store/auth';
import { selectServiceError } from '../store/services';
import { type AppThunk, type StoreState, useAppDispatch, useAppSelector } from '../store/store';
import { loadUserCompetitions, selectUserCompetitions, type UserCompetition } from './userCompetitions';

// Whether the learner's environments still have to be loaded, as after people have reloaded the page.

const areMissing = ({ entities }: StoreState) => isEmptyObject(entities.userCompetitions ?? {});

/** The learner's environments. Loads them if they are not in the store. */
export const fetchOwnEnvironments =
  (): AppThunk<Promise<UserCompetition[]>> => async (dispatch, getState) => {
    if (areMissing(getState())) {
      const { customerId, userId } = selectIdentity(getState());
      await dispatch(loadUserCompetitions(customerId, userId));
    }
    return selectUserCompetitions(getState());
  };

/** The learner's environments for a component; undefined while they load. */
export function useOwnEnvironments(isNeeded = true): UserCompetition[] | undefined {
  const dispatch = useAppDispatch();
  const { userId } = useAppSelector(selectIdentity);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another person has others
  useEffect(() => {
    if (isNeeded) dispatch(fetchOwnEnvironments());
  }, [dispatch, isNeeded, userId]);
  const environments = useAppSelector((state) => selectUserCompetitions(state));
  const areComing = useAppSelector(
    (state) => areMissing(state) && selectServiceError(state, 'userCompetitions').message === undefined,
  );
  return areComing ? undefined : environments;
}

/** The id of the environment that is marked as the person's start. */
export const initialOf = (environments: UserCompetition[] = []): number | undefined =>
  environments.findLast(({ initialCompetition }) => initialCompetition)?.competitionId;

/** The id of the start environment, or of the first one if none is marked. */
export const firstOf = (environments: UserCompetition[] = []): number | undefined =>
  initialOf(environments) ?? environments[0]?.competitionId;
