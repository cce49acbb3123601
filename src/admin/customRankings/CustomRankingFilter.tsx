/*
 * Turns the ranking form's lists of groups, tracks and modules into one filter object, and writes
 * a changed filter back to those lists. It keeps no state of its own: `useWatch` delivers the
 * form's values, and `change` answers through `setValue`. Both need a surrounding form provider,
 * since no control is passed in.
 */
import { useFormContext, useWatch } from 'react-hook-form';
import { useTranslate } from '~/core/translation/translate';
import { MessageAlert } from '~/shell/ui/display/MessageAlert';
import { AnalyticsFilter } from '../audience/AnalyticsFilter';
import { type DimensionFilter, idsIn } from '../audience/criteria';
import { groupRankingOffer, userRankingOffer } from '../audience/filterOffer';
import './CustomRankingFilter.css';
import type { CustomRankingValues } from './customRankings';

/** Chooses whose points count, and in which tracks and modules. */
export function CustomRankingFilter() {
  const t = useTranslate();
  const { setValue } = useFormContext<CustomRankingValues>();
  const [competitionId, type, groups, tracks, rounds] = useWatch<
    CustomRankingValues,
    ['competition_id', 'ranking_type', 'group_ids', 'track_ids', 'round_ids']
  >({ name: ['competition_id', 'ranking_type', 'group_ids', 'track_ids', 'round_ids'] });
  if (!competitionId)
    return (
      <div className="FormEngine__Field">
        <MessageAlert type="warning">{t('vyx.admin.AchievementForm.selectCompetition')}</MessageAlert>
      </div>
    );

  const isOfGroups = type === 'group';
  // An empty list spreads the number 0, which adds nothing, so an unused dimension has no key.
  // Tracks 5 and 7 in environment 202 give `{ competition: [202], track: [5, 7] }`.
  const filter: DimensionFilter = {
    competition: [competitionId],
    ...(isOfGroups && groups.length && { group: groups.map(({ group_id }) => group_id) }),
    ...(tracks.length && { track: tracks.map(({ track_id }) => track_id) }),
    ...(rounds.length && { round: rounds.map(({ round_id }) => round_id) }),
  };
  // The environment in `next` is not written back: the form's own field decides it. Ids become
  // numbers again, as the record stores them.
  function change(next: DimensionFilter) {
    const idsOf = (key: string) => idsIn(next, key).map(Number);
    const dirty = { shouldDirty: true };
    // A ranking of people has no groups in `filter`, so writing them here is left to group
    // rankings.
    if (isOfGroups)
      setValue(
        'group_ids',
        idsOf('group').map((group_id) => ({ group_id })),
        dirty,
      );
    setValue(
      'track_ids',
      idsOf('track').map((track_id) => ({ track_id })),
      dirty,
    );
    setValue(
      'round_ids',
      idsOf('round').map((round_id) => ({ round_id })),
      dirty,
    );
  }
  return (
    <div className="FormEngine__Field CustomRankingFilter">
      <MessageAlert type="info">{t('vyx.admin.AchievementForm.indicateFilters')}</MessageAlert>
      <AnalyticsFilter
        filter={filter}
        onFilterChange={change}
        offer={isOfGroups ? groupRankingOffer : userRankingOffer}
      />
    </div>
  );
}
