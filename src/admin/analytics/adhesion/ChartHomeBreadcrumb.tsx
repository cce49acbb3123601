/*
 * Shows the path from the environment down to the current level as a row of buttons. Ids come from
 * `place`, while names come from two sources: `useNames` gathers them from the result rows, and
 * `useGroupTrail` takes them from the list of groups or, for groups missing there, from
 * `findWayTo`. A click hands the parameters of that level to `go`.
 */
import { useMemo, useState } from 'react';
import { useRequest } from '~/core/requests/useRequest';
import { selectIdentity } from '~/core/store/auth';
import { useAppSelector } from '~/core/store/store';
import { useTranslate } from '~/core/translation/translate';
import { MAX_TAKE } from '~/data/listConstants';
import type { EditorParams } from '~/shell/routes/useEditorRoute';
import { Icon } from '~/shell/ui/display/Icon';
import type { GroupRecord } from '../../people/groups';
import { fetchOnce } from '../fetchOnce';
import { type AdhesionPlace, type AdhesionScoreRow, findWayTo } from './adhesion';
import './ChartHomeBreadcrumb.css';

interface ChartHomeBreadcrumbProps {
  place: AdhesionPlace;
  /** rows of the current level, once loaded; they contain the names of the levels above */
  rows: AdhesionScoreRow[];
  go: (params: EditorParams) => void;
  disabled: boolean;
}

/** Collects names from all rows seen so far, so that none is missing while the next rows load. */
function useNames(rows: AdhesionScoreRow[]) {
  // `known` keeps the last array of rows together with the names, so that a new array can be told
  // from one already read.
  const [known, setKnown] = useState({ rows, names: {} as Record<string, string | undefined> });
  // Setting state while rendering makes React render again at once with the new names. The
  // comparison ends this, so callers must pass the same array until the rows change; a fresh one
  // on each render would loop forever.
  if (known.rows !== rows) {
    const names = { ...known.names };
    for (const row of rows) {
      names[`competition ${row.competition_id}`] = row.competition_name;
      names[`track ${row.track_id}`] = row.track_name ?? row.track;
      names[`round ${row.round_id}`] = row.round_name;
      // Several rows can belong to one group. Keep the group's name from the first one, because the row for
      // people directly in the group has a longer name.
      names[`group ${row.group_id}`] ??= row.group_name;
    }
    setKnown({ rows, names });
  }
  return known.names;
}

/** A group and all groups above it, from the top down. */
function useGroupTrail(place: AdhesionPlace, names: ReturnType<typeof useNames>) {
  const { customerId } = useAppSelector(selectIdentity);
  const { groupId, roundId, userProfileIds } = place;
  const params = { search: '', skip: 0, take: MAX_TAKE };
  const { data } = useRequest(
    groupId ? fetchOnce<{ results?: GroupRecord[] }>({ url: `/${customerId}/groups`, params }) : undefined,
  );
  // Climbs from the current group by `parent_group_id` until a group isn't listed. If 7 lies below
  // 3, and 3 below the unlisted 1, then `listed` is 3, 7 and `next` is 1. A group without a parent
  // gives 0, which ends the search, and so does a group that is its own ancestor.
  const { groups, listed, next } = useMemo(() => {
    const groups = new Map(data?.results?.map((group) => [group.group_id, group]));
    const trail = new Map<number, string>();
    let id = Number(groupId);
    for (let group = groups.get(id); group && !trail.has(id); group = groups.get(id)) {
      trail.set(id, group.name);
      id = group.parent_group_id ?? 0;
    }
    return { groups, listed: [...trail].reverse(), next: trail.has(id) ? 0 : id };
  }, [data, groupId]);
  // Administrators of some groups can't list the groups above these, so look for them in the results.
  const above = useRequest(
    data && next ? findWayTo(customerId, place, next, (id) => groups.has(id)) : undefined,
    `${roundId} ${userProfileIds} ${next}`,
  );
  // Until the search has an answer, the name from the result rows stands in for the group at
  // `next`. Before the list of groups loads, that is the current group itself.
  const name = names[`group ${next}`];
  return [...(above.data ?? (name ? [[next, name] as const] : [])), ...listed];
}

/** Shows the current level, with links to all levels above. */
export function ChartHomeBreadcrumb({ place, rows, go, disabled }: ChartHomeBreadcrumbProps) {
  const t = useTranslate();
  const names = useNames(rows);
  const { level, competitionId, trackId, roundId } = place;
  const groups = useGroupTrail(place, names);
  // This return must stay below the hooks, because React needs them to run in the same order on
  // every render.
  if (!competitionId) return null;
  const isBelow = (...levels: AdhesionPlace['level'][]) => levels.includes(level);
  // Entries for levels that the page hasn't reached are `false` and get filtered out. At level
  // 'round', for example, only the environment and the track remain. The parameters don't include
  // `userProfileIds`, so keeping that filter is up to `go`.
  const items = [
    {
      category: t('vyx.all.competition'),
      title: names[`competition ${competitionId}`],
      params: { competitionId },
    },
    isBelow('round', 'group', 'user') && {
      category: t('vyx.admin.AnalyticsFilterItem.Track'),
      title: names[`track ${trackId}`],
      params: { competitionId, trackId, detail: 'round' },
    },
    isBelow('group', 'user') && {
      category: t('vyx.admin.AnalyticsFilterItem.Mission'),
      title: names[`round ${roundId}`],
      params: { competitionId, trackId, roundId, detail: 'group' },
    },
    ...groups.map(([id, name]) => ({
      category: t('vyx.admin.AnalyticsFilterItem.Group'),
      title: name,
      params: { competitionId, trackId, roundId, groupId: id, detail: 'group' },
    })),
  ].filter((item) => item !== false);
  // The parameters differ from level to level, so they serve as keys. A name that isn't known yet
  // leaves the title empty beside its category.
  return (
    <nav aria-label={t('vyx.admin.ChartHomeBreadcrumb.Name')}>
      <ol className="ChartHomeBreadcrumb">
        {items.map(({ category, title, params }, index) => (
          <li key={JSON.stringify(params)}>
            {index > 0 && <Icon name="chevron-right" size="xs" />}
            <ChartHomeBreadcrumbItem
              category={category}
              title={title ?? ''}
              isHere={index === items.length - 1}
              disabled={disabled}
              action={() => go(params)}
            />
          </li>
        ))}
      </ol>
    </nav>
  );
}

interface ChartHomeBreadcrumbItemProps {
  category: string;
  title: string;
  isHere: boolean;
  disabled: boolean;
  action: () => void;
}

/**
 * Uses `aria-disabled` instead of `disabled`, so the button keeps the keyboard focus while the
 * next level loads. The browser therefore still sends clicks, and the handler has to ignore them
 * itself.
 */
function ChartHomeBreadcrumbItem(props: ChartHomeBreadcrumbItemProps) {
  const { category, title, isHere, disabled, action } = props;
  return (
    <button
      type="button"
      className={`ChartHomeBreadcrumbItem${disabled ? ' ChartHomeBreadcrumbItem--disabled' : ''}`}
      aria-current={isHere ? 'page' : undefined}
      aria-disabled={disabled}
      onClick={() => disabled || action()}
    >
      <small>{category}</small>
      <span>{title}</span>
    </button>
  );
}
