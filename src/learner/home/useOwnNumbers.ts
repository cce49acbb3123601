import { sumBy } from 'es-toolkit';
import { useEffect } from 'react';
import { useOwnEnvironments } from '~/core/environment/ownEnvironments';
import { loadUserRelated, selectUserRelated } from '~/core/environment/userRelated';
import { selectIdentity } from '~/core/store/auth';
import { selectServiceError } from '~/core/store/services';
import { useAppDispatch, useAppSelector } from '~/core/store/store';
import { useFormatNumber, useFormatPlace } from '~/core/translation/numbers';
import { selectShowsMaxScore } from '../select/EnvironmentRow';
import { clearGeneralRankingUser, loadGeneralRankingUser, selectGeneralRankingUser } from './generalRanking';
import { useOwnLoad } from './useOwnLoad';

/** Signing in has loaded it; after a reload of the page it is missing. */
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

/** What the learner has over all environments, in words. What is not known yet, or cannot be known, is missing. */
export function useOwnNumbers() {
  const dispatch = useAppDispatch();
  const formatNumber = useFormatNumber();
  const formatPlace = useFormatPlace();
  const { status } = useOwnLoad('generalRankingUser', loadGeneralRankingUser);
  const failure = useAppSelector((state) => selectServiceError(state, 'generalRankingUser'));
  // The next visit begins without a place that may be another one by then.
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

  const isAnswered = status !== 'loading' && failure.message === undefined;
  // People without a place in the ranking have no points.
  const score = own?.score ?? (isAnswered ? 0 : undefined);
  return {
    // After a failure it is asked for again, unless the answer would be the same.
    isComing: !isAnswered && (failure.response?.status ?? 500) >= 500,
    position: own && own.position > 0 ? formatPlace(own.position) : undefined,
    points: score === undefined ? undefined : (most ? [score, most] : [score]).map(formatNumber).join('/'),
    coins: coins === undefined ? undefined : formatNumber(coins),
  };
}
