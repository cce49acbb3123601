import type { ReactNode } from 'react';
import { selectResult } from '~/core/store/entities';
import { selectIsFetching } from '~/core/store/services';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { selectInfosToken } from '~/core/user/customerToken';
import { Button } from '~/shell/ui/buttons/Button';
import { Spinner } from '~/shell/ui/display/Spinner';
import { EmptyState } from '../layout/EmptyState';
import { RetryMessage } from '../RetryMessage';
import './RankingBody.css';
import { UpdateLine } from './UpdateLine';
import type { RankingPages } from './useRankingPages';

const PARTS = {
  LeaderboardGroup: { body: 'items', footer: 'loadmore' },
  LeaderboardIndividual: { body: 'body', footer: 'footer' },
};

interface RankingBodyProps {
  block: keyof typeof PARTS;
  ranking: RankingPages;
  /** Whether a filter is set, which may be the reason for an empty ranking. */
  isFiltered: boolean;
  children: ReactNode;
}

/**
 * Frame around a ranking's rows, with the time of its last update, a button for more rows, and messages in
 * place of missing ones.
 */
export function RankingBody({ block, ranking, isFiltered, children }: RankingBodyProps) {
  const t = useTranslate();
  const isRenewedOnSchedule = useAppSelector((state) => selectInfosToken(state).enableRankingCache);
  // Waits until it is known whether the line with the update time is needed, because a later line would move
  // the rows.
  const isScheduleComing = useAppSelector(
    (state) => selectResult(state, 'importData') === undefined && selectIsFetching(state, 'importData'),
  );
  const { rows, first, isLoading, hasFailed, error, hasMore, loadMore, refresh } = ranking;
  const { body, footer } = PARTS[block];

  function content() {
    if (rows.length && !isScheduleComing) return children;
    if (isLoading || isScheduleComing) return <Spinner />;
    if (hasFailed)
      return <RetryMessage text={t('vyx.leaderboard.notloaded')} error={error} onRetry={loadMore} />;
    return (
      <EmptyState
        icon="users"
        text={t(isFiltered ? 'vyx.leaderboard.nobodyfound' : 'vyx.leaderboard.nobody')}
      />
    );
  }

  return (
    <div className={block}>
      {isRenewedOnSchedule && first?.dates && (
        <UpdateLine block={block} dates={first.dates} onDue={refresh} />
      )}
      <div className={`${block}__${body}`}>{content()}</div>
      {rows.length > 0 && (hasMore || isLoading || hasFailed) && (
        <div className={`RankingBody__more ${block}__${footer}`}>
          {isLoading ? (
            <Spinner />
          ) : (
            <Button look="outlined" size="small" clickHandler={loadMore}>
              {t(hasFailed ? 'vyx.all.tryagain' : 'vyx.all.loadmore')}
            </Button>
          )}
        </div>
      )}
    </div>
  );
}
