import { useRef, useState } from 'react';
import { flushSync } from 'react-dom';
import { useWayOut } from '~/shell/ui/behaviour/useWayOut';
import { NO_FILTER, type RankingFilter } from './LeaderboardFilter';
import { isOfPeople, keyOf, type RankingChoice } from './rankingChoices';
import { askGroupRanking, askPeople } from './rankingLoads';
import { type RankingRow, readRow } from './rankingRows';
import { useRankingPages } from './useRankingPages';

const ROWS_A_PAGE = 10;

/** Above all groups. It has no name of its own. */
const TOP = readRow({ groupId: 0 });

interface WalkProps {
  competitionId: string;
  /** none until it is known what the learner may see */
  choice?: RankingChoice;
  /** how many of the best the environment shows */
  top: number | null;
}

/** The learner's way through a ranking: down the groups to their people and to one person's modules, and back. */
export function useRankingWalk({ competitionId, choice, top }: WalkProps) {
  const [path, setPath] = useState([TOP]);
  const [person, setPerson] = useState<RankingRow>();
  const [filter, setFilter] = useState(NO_FILTER);
  const bodyRef = useRef<HTMLDivElement>(null);
  /** the control that opened a person's modules */
  const opener = useRef<Element>(null);

  const { kind, custom } = choice ?? {};
  const group = path.at(-1);
  const best = kind === 'custom_group' ? custom?.display_top_users_on_ranking : top;
  const place = choice ? `${keyOf(choice)} ${group?.groupId ?? ''}` : '';
  const question = {
    ...filter,
    competitionId,
    group,
    customId: custom?.custom_group_ranking_id,
    // One more for learners who are not among the best.
    take: best ? best + 1 : ROWS_A_PAGE,
  };
  const ask = choice && isOfPeople(choice) ? askPeople : askGroupRanking;
  const ranking = useRankingPages(
    choice && JSON.stringify([place, filter.rounds, filter.name, question.take]),
    (page) => ask(question, page),
  );
  const isAtStart = path.length === 1 && !ranking.first;
  // The service may know a longer way to a group, of which the ranking shows but the end.
  const steps = isAtStart ? [] : (ranking.first?.path ?? path);

  /** What was pressed has gone, so people go on at the top of what came in its place. */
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
    // A name is looked for in one place.
    if (!isSameGroup) setFilter({ ...filter, name: '' });
    begin();
  }

  function openPerson(row: RankingRow) {
    opener.current = document.activeElement;
    setPerson(row);
    begin();
  }

  /** People go on in the list where they left it. */
  function closePerson() {
    flushSync(() => setPerson(undefined));
    const row = opener.current;
    if (!(row instanceof HTMLElement) || !bodyRef.current?.contains(row)) return begin();
    row.focus({ preventScroll: true });
    row.scrollIntoView?.({ block: 'center' });
  }

  /** From a person's modules to their group, and from each group to the one above it. */
  const goBack = () => (person ? closePerson() : goTo(path.slice(0, -1)));
  useWayOut(goBack, { isOpen: person !== undefined || path.length > 1 });

  return {
    ranking,
    bodyRef,
    place,
    steps,
    person,
    /** the group whose people are shown */
    group: group?.isLast ? group : undefined,
    /** how many of the best alone are shown; nothing for everybody */
    best: best || undefined,
    filter,
    applyFilter(next: RankingFilter) {
      setPerson(undefined);
      setFilter(next);
    },
    open: (row: RankingRow) => (row.userId ? openPerson(row) : goTo([...steps, row])),
    closePerson,
    goTo,
    /** begins another ranking; the filter of modules goes on where it can be seen */
    restart(hasFilter: boolean) {
      setPerson(undefined);
      setPath([TOP]);
      setFilter(hasFilter ? { ...filter, name: '' } : NO_FILTER);
    },
  };
}

export type RankingWalk = ReturnType<typeof useRankingWalk>;
