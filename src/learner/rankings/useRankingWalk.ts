import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { NO_FILTER, type RankingFilter } from './LeaderboardFilter';
import { isOfPeople, keyOf, type RankingChoice } from './rankingChoices';
import { fetchGroupRanking, fetchPeople } from './rankingLoads';
import { type RankingRow, readRow } from './rankingRows';
import { useRankingPages } from './useRankingPages';

const ROWS_A_PAGE = 10;

/** The top of the ranking, above all groups. */
const TOP = readRow({ groupId: 0 });

interface WalkProps {
  competitionId: string;
  /** Undefined until it is known which rankings the learner may see. */
  choice?: RankingChoice;
  /** Maximum number of rows, if the environment shows only the best; null shows everybody. */
  top: number | null;
}

/** Keeps the learner's position in a ranking: a group, the people of a group, or the modules of a person. */
export function useRankingWalk({ competitionId, choice, top }: WalkProps) {
  const [path, setPath] = useState([TOP]);
  const [person, setPerson] = useState<RankingRow>();
  const [filter, setFilter] = useState(NO_FILTER);
  const bodyRef = useRef<HTMLDivElement>(null);
  /** The control that opened the person's modules. */
  const opener = useRef<Element>(null);

  const { kind, custom } = choice ?? {};
  const group = path.at(-1);
  const best = kind === 'custom_group' ? custom?.display_top_users_on_ranking : top;
  const place = choice ? `${keyOf(choice)} ${group?.groupId ?? ''}` : '';
  const request = {
    ...filter,
    competitionId,
    group,
    customId: custom?.custom_group_ranking_id,
    // If the learner is not among the best, the service adds the learner's own row, so there may be one more.
    take: best ? best + 1 : ROWS_A_PAGE,
  };
  const load = choice && isOfPeople(choice) ? fetchPeople : fetchGroupRanking;
  const ranking = useRankingPages(
    choice && JSON.stringify([place, filter.rounds, filter.name, request.take]),
    (page) => load(request, page),
  );
  const isAtStart = path.length === 1 && !ranking.first;
  // Groups from the top to the shown one. `path` has only those that the learner has opened, so the service's
  // complete path is preferred.
  const steps = isAtStart ? [] : (ranking.first?.path ?? path);

  /**
   * Moves focus and scroll position to the start of the new content, because the pressed control has
   * disappeared.
   */
  function begin() {
    const body = bodyRef.current;
    if (!body) return;
    body.focus({ preventScroll: true });
    const headerEnd = Number.parseFloat(getComputedStyle(document.documentElement).scrollPaddingTop);
    if (body.getBoundingClientRect().top < headerEnd) body.scrollIntoView({ block: 'start' });
  }

  function goTo(next: RankingRow[]) {
    const isSameGroup = next.at(-1)?.groupId === group?.groupId;
    if (person && isSameGroup) return closePerson();
    setPerson(undefined);
    setPath(next);
    // A name filter applies only to the group for which it was typed.
    if (!isSameGroup) setFilter({ ...filter, name: '' });
    begin();
  }

  function openPerson(row: RankingRow) {
    opener.current = document.activeElement;
    setPerson(row);
    begin();
  }

  /** Returns the focus to the control that opened the person's modules. */
  function closePerson() {
    flushSync(() => setPerson(undefined));
    const row = opener.current;
    if (!(row instanceof HTMLElement) || !bodyRef.current?.contains(row)) return begin();
    row.focus({ preventScroll: true });
    row.scrollIntoView?.({ block: 'center' });
  }

  /** Leads from a person's modules to the group, and from a group to the one above. */
  const goBack = () => (person ? closePerson() : goTo(path.slice(0, -1)));
  useWayOut(goBack, { isOpen: person !== undefined || path.length > 1 });

  return {
    ranking,
    bodyRef,
    place,
    steps,
    person,
    /** The group whose people are shown. */
    group: group?.isLast ? group : undefined,
    /** Maximum number of rows, for rankings that show only the best; undefined shows everybody. */
    best: best || undefined,
    filter,
    applyFilter(next: RankingFilter) {
      setPerson(undefined);
      setFilter(next);
    },
    open: (row: RankingRow) => (row.userId ? openPerson(row) : goTo([...steps, row])),
    closePerson,
    goTo,
    /** Starts another ranking. The filter by modules is kept if the new ranking shows the filter. */
    restart(hasFilter: boolean) {
      setPerson(undefined);
      setPath([TOP]);
      setFilter(hasFilter ? { ...filter, name: '' } : NO_FILTER);
    },
  };
}

export type RankingWalk = ReturnType<typeof useRankingWalk>;
