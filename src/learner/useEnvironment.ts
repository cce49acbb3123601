import { useEffect, useState } from 'react';
import { loadCompetitionCustomBackground } from '~/core/environment/customBackground';
import { loadCompetition } from '~/core/environment/environment';
import {
  clearCompetitionMenuItems,
  loadCompetitionMenuItems,
  selectCustomMenuEnabled,
} from '~/core/environment/menu';
import { clearCompetitionSettings, loadCompetitionSettings } from '~/core/environment/settings';
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { sameId } from '~/core/legacy';
import { isOnline } from '~/core/platform';
import { selectCompetitionSetting } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { loadStanding } from './standing';

const loadLooks =
  (competitionId: string): AppThunk<Promise<void>> =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    dispatch(loadCompetitionCustomBackground(customerId, competitionId));
    return dispatch(loadCompetitionSettings(customerId, competitionId));
  };

/** Whoever comes back from a module sees what it brought; in it the standing serves the logo alone. */
const renewStanding =
  (competitionId: string, isPlaying: boolean): AppThunk =>
  (dispatch, getState) => {
    if (isPlaying && sameId(selectUserCompetition(getState()).competitionId, competitionId)) return;
    dispatch(loadStanding(competitionId));
  };

/** Loads something of the environment as soon as its settings say that it is shown; true while it is on its way. */
function useLoadWhen(
  isShown: boolean,
  competitionId: string,
  load: (customerId: string, competitionId: string) => AppThunk<Promise<void>>,
): boolean {
  const dispatch = useAppDispatch();
  const [isAnswered, setIsAnswered] = useState(false);
  useEffect(() => {
    if (!isShown) return;
    dispatch((_, getState) => dispatch(load(selectIdentity(getState()).customerId, competitionId))).then(() =>
      setIsAnswered(true),
    );
  }, [dispatch, isShown, competitionId, load]);
  return isShown && !isAnswered;
}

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
    dispatch(renewStanding(competitionId, isPlaying));
  }, [dispatch, competitionId, isPlaying]);

  // What stands below the environment's own menu would move down when it arrives.
  const hasOwnMenu = useAppSelector(selectCustomMenuEnabled);
  const isMenuComing = useLoadWhen(hasOwnMenu, competitionId, loadCompetitionMenuItems) && !isPlaying;
  const hasOwnAvatars = useAppSelector((state) =>
    Boolean(selectCompetitionSetting(state, 'avatar_type')?.value),
  );
  useLoadWhen(hasOwnAvatars, competitionId, loadCompetition);

  const hasSettings = useAppSelector((state) => selectResults(state, 'competitionSettings').length > 0);
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionSettings'));
  const error = useAppSelector((state) => selectServiceError(state, 'competitionSettings'));
  const isLoading = !isAnswered || (isFetching && !hasSettings) || isMenuComing;
  return {
    isLoading,
    error,
    // An environment without any settings is open all the same.
    hasFailed: !isLoading && !hasSettings && (error.message !== undefined || !isOnline()),
  };
}
