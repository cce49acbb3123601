import { useEffect, useState } from 'react';
import { isOnline } from '~/core/device/platform';
import { loadCompetitionCustomBackground } from '~/core/environment/customBackground';
import { loadCompetition } from '~/core/environment/environment';
import {
  clearCompetitionMenuItems,
  loadCompetitionMenuItems,
  selectIsCustomMenuWanted,
} from '~/core/environment/menu';
import { clearCompetitionSettings, loadCompetitionSettings } from '~/core/environment/settings';
import { selectUserCompetition } from '~/core/environment/userCompetitions';
import { sameId } from '~/core/legacy';
import { selectCompetitionSetting } from '~/core/settings';
import { selectIdentity } from '~/core/store/auth';
import { selectResults } from '~/core/store/entities';
import { selectIsFetching, selectServiceError } from '~/core/store/services';
import { type AppThunk, useAppDispatch, useAppSelector } from '~/core/store/store';
import { within } from '~/core/time/within';
import { loadStanding } from './standing';

const loadLooks =
  (competitionId: string): AppThunk =>
  (dispatch, getState) => {
    const { customerId } = selectIdentity(getState());
    dispatch(loadCompetitionCustomBackground(customerId, competitionId));
    dispatch(loadCompetitionSettings(customerId, competitionId));
  };

/**
 * Loads the learner's rank, points and profile in an environment. While a module is open, only the header's
 * logo needs these data, so they are not loaded again.
 */
const renewStanding =
  (competitionId: string, isPlaying: boolean): AppThunk =>
  (dispatch, getState) => {
    if (isPlaying && sameId(selectUserCompetition(getState()).competitionId, competitionId)) return;
    dispatch(loadStanding(competitionId));
  };

/** Longest time for which the page waits for the menu. */
const MENU_PATIENCE_MS = 10_000;

/**
 * Loads a part of the environment once the settings show that it is needed. Returns true while the page has
 * to wait for it.
 */
function useLoadWhen(
  isShown: boolean,
  competitionId: string,
  load: (customerId: string, competitionId: string) => AppThunk<Promise<void>>,
): boolean {
  const dispatch = useAppDispatch();
  const [isOver, setIsOver] = useState(false);
  useEffect(() => {
    if (!isShown) return;
    const loading = dispatch((_, getState) =>
      dispatch(load(selectIdentity(getState()).customerId, competitionId)),
    );
    within(MENU_PATIENCE_MS, loading).then(() => setIsOver(true));
  }, [dispatch, isShown, competitionId, load]);
  return isShown && !isOver;
}

/** Loads the settings, menu and background of an environment, and tells whether its page can be shown. */
export function useEnvironment(competitionId: string, isPlaying: boolean) {
  const dispatch = useAppDispatch();
  const [isAsked, setIsAsked] = useState(false);

  useEffect(() => {
    dispatch(loadLooks(competitionId));
    setIsAsked(true);
    return () => {
      dispatch(clearCompetitionSettings());
      dispatch(clearCompetitionMenuItems());
    };
  }, [dispatch, competitionId]);
  useEffect(() => {
    dispatch(renewStanding(competitionId, isPlaying));
  }, [dispatch, competitionId, isPlaying]);

  // Waits for the environment's own menu, because the content below would move down when it appears.
  const isMenuWanted = useAppSelector(selectIsCustomMenuWanted);
  const hasMenuItems = useAppSelector((state) => selectResults(state, 'competitionMenuItems').length > 0);
  const isMenuMissing = useLoadWhen(isMenuWanted, competitionId, loadCompetitionMenuItems) && !hasMenuItems;
  const hasOwnAvatars = useAppSelector((state) =>
    Boolean(selectCompetitionSetting(state, 'avatar_type')?.value),
  );
  useLoadWhen(hasOwnAvatars, competitionId, loadCompetition);

  const hasSettings = useAppSelector((state) => selectResults(state, 'competitionSettings').length > 0);
  const isFetching = useAppSelector((state) => selectIsFetching(state, 'competitionSettings'));
  const error = useAppSelector((state) => selectServiceError(state, 'competitionSettings'));
  const isLoading = !isAsked || (isFetching && !hasSettings) || (isMenuMissing && !isPlaying);
  return {
    isLoading,
    error,
    // An empty list of settings is valid, so only a failure counts.
    hasFailed: !isLoading && !hasSettings && (error.message !== undefined || !isOnline()),
  };
}
