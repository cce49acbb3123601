import { useEffect, useState } from 'react';
import { loadCompetitionCustomBackground } from '~/core/environment/customBackground';
import { loadCompetition } from '~/core/environment/environment';
import {
  clearCompetitionMenuItems,
  loadCompetitionMenuItems,
  selectCustomMenuEnabled,
} from '~/core/environment/menu';
import { clearCompetitionSettings, loadCompetitionSettings } from '~/core/environment/settings';
import { loadUserCompetition, selectUserCompetition } from '~/core/environment/userCompetitions';
import { loadUserRelated } from '~/core/environment/userRelated';
import { sameId } from '~/core/legacy';
import { isOnline } from '~/core/platform';
import { selectCompetitionSetting } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectEntity, selectResults } from '~/core/store/entities';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { type AppThunk, type StoreState, useAppDispatch, useAppSelector } from '~/core/store/store';

const loadLooks =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    dispatch(loadCompetitionCustomBackground(customerId, competitionId));
    return dispatch(loadCompetitionSettings(customerId, competitionId));
  };

/** Whoever comes back from a module sees what it brought; in it the standing serves the logo alone. */
const loadStanding =
  (competitionId: string, isPlaying: boolean): AppThunk =>
  (dispatch, getState) => {
    const { customerId, userId } = selectIdentity(getState());
    if (isPlaying && sameId(selectUserCompetition(getState()).competitionId, competitionId)) return;
    dispatch(loadUserCompetition(customerId, userId, competitionId));
    dispatch(loadUserRelated(customerId, userId, competitionId));
  };

/** Loads something of the environment as soon as its settings say that it is shown. */
function useLoadWhen(
  isShown: boolean,
  competitionId: string,
  load: (customerId: string, competitionId: string) => AppThunk<Promise<void>>,
) {
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (!isShown) return;
    dispatch((_, getState) => dispatch(load(selectIdentity(getState()).customerId, competitionId)));
  }, [dispatch, isShown, competitionId, load]);
}

/** The environment's own menu is on its way. What stands below it would move down when it arrives. */
const selectIsMenuComing = (state: StoreState) =>
  selectCustomMenuEnabled(state) &&
  !selectEntity(state, 'competitionMenuItems').results &&
  !selectServiceError(state, 'competitionMenuItems').message;

/** Loads what the frame of an environment shows, and tells whether it can be shown. */
export function useEnvironment(competitionId: string, isPlaying: boolean) {
  const dispatch = useAppDispatch();
  const [isAnswered, setIsAnswered] = useState(false);

  useEffect(() => {
    dispatch(loadLooks(competitionId)).then(() => setIsAnswered(true));
    return () => {
      dispatch(clearCompetitionSettings());
      dispatch(clearCompetitionMenuItems());
    };
  }, [dispatch, competitionId]);
  useEffect(() => {
    dispatch(loadStanding(competitionId, isPlaying));
  }, [dispatch, competitionId, isPlaying]);

  useLoadWhen(useAppSelector(selectCustomMenuEnabled), competitionId, loadCompetitionMenuItems);
  const hasOwnAvatars = useAppSelector((state) =>
    Boolean(selectCompetitionSetting(state, 'avatar_type')?.value),
  );
  useLoadWhen(hasOwnAvatars, competitionId, loadCompetition);

  const hasSettings = useAppSelector((state) => selectResults(state, 'competitionSettings').length > 0);
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionSettings'));
  const isMenuComing = useAppSelector(selectIsMenuComing) && !isPlaying;
  const hasFailed = useAppSelector((state) =>
    Boolean(selectServiceError(state, 'competitionSettings').message),
  );
  const isLoading = !isAnswered || (isFetching && !hasSettings) || isMenuComing;
  return {
    isLoading,
    // An environment without any settings is open all the same.
    hasFailed: !isLoading && !hasSettings && (hasFailed || !isOnline()),
  };
}
