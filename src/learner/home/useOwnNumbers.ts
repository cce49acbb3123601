import { sumBy } from 'es-toolkit';
import { useEffect } from 'react';
import { useOwnEnvironments } from '~/core/environment/ownEnvironments';
import { loadUserRelated, selectUserRelated } from '~/core/environment/userRelated';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useFormatNumber, useFormatPlace } from '~/core/translation/numbers';
import { selectShowsMaxScore } from '../environmentChoice/EnvironmentRow';
import { clearGeneralRankingUser, loadGeneralRankingUser, selectGeneralRankingUser } from './generalRanking';
import { useOwnLoad } from './useOwnLoad';

/**
 * The learner's summary, which contains the coins. Loads the summary if no other page has loaded it yet, as
 * after a reload.
 */
function useOwnSummary() {
  const dispatch = useAppDispatch();
  const { customerId, userId } = useAppSelector(selectIdentity);
  const summary = useAppSelector(selectUserRelated);
  const isMissing = summary.userId === undefined;
  useEffect(() => {
    if (isMissing) dispatch(loadUserRelated(customerId, userId));
  }, [dispatch, isMissing, customerId, userId]);
  return summary;
}

/**
 * The learner's place, points and coins over all environments, formatted. Values that are unknown are
 * undefined.
 */
export function useOwnNumbers() {
  const dispatch = useAppDispatch();
  const formatNumber = useFormatNumber();
  const formatPlace = useFormatPlace();
  const { status } = useOwnLoad('generalRankingUser', loadGeneralRankingUser);
  const failure = useAppSelector((state) => selectServiceError(state, 'generalRankingUser'));
  // Clears the learner's rank when the page is left, because the rank may have changed by the next visit.
  useEffect(
    () => () => {
      dispatch(clearGeneralRankingUser());
    },
    [dispatch],
  );
  const own = useAppSelector(selectGeneralRankingUser);
  const hasMost = useAppSelector(selectShowsMaxScore);
  const environments = useOwnEnvironments(hasMost);
  const most = hasMost && sumBy(environments ?? [], ({ maxScore }) => maxScore);
  const { coins } = useOwnSummary();

  const isLoaded = status !== 'loading' && failure.message === undefined;
  // People without a place in the ranking have no points.
  const score = own?.score ?? (isLoaded ? 0 : undefined);
  return {
    // After an error of the service, the request is repeated, so rank and points may still come. Refused
    // requests are not repeated.
    isComing: !isLoaded && (failure.response?.status ?? 500) >= 500,
    position: own && own.position > 0 ? formatPlace(own.position) : undefined,
    points: score === undefined ? undefined : (most ? [score, most] : [score]).map(formatNumber).join('/'),
    coins: coins === undefined ? undefined : formatNumber(coins),
  };
}
