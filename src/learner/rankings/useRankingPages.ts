import { uniqBy } from 'es-toolkit';
import { useEffect, useRef, useState } from 'react';
import { useWhenOnline } from '~/core/device/useWhenOnline';
import { gotNoResponse } from '~/core/http/apiError';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import type { RankingPage } from './rankingLoads';

interface Held {
  /** Identifies the ranking to which the pages belong. */
  subject?: string;
  pages: RankingPage[];
  state: 'loading' | 'failed' | 'shown';
  error?: unknown;
}

/**
 * Loads a ranking page by page and joins the pages. If `subject` changes, loading starts again; while it is
 * undefined, nothing loads.
 */
export function useRankingPages(
  subject: string | undefined,
  fetchPage: (page: number) => AppThunk<Promise<RankingPage>>,
) {
  const dispatch = useAppDispatch();
  const [held, setHeld] = useState<Held>({ subject, pages: [], state: 'loading' });
  const newest = useRef<symbol>(undefined);

  async function load(before: RankingPage[], upTo: number, isQuiet = false) {
    const current = Symbol(subject);
    newest.current = current;
    const pages = [...before];
    try {
      while (pages.length < upTo && pages.at(-1)?.hasMore !== false) {
        const page = await dispatch(fetchPage(pages.length + 1));
        if (newest.current !== current) return;
        pages.push({ ...page, hasMore: page.hasMore ?? false });
      }
      setHeld({ subject, pages, state: 'shown' });
    } catch (error) {
      if (newest.current === current && !isQuiet) setHeld({ subject, pages: before, state: 'failed', error });
    }
  }

  // biome-ignore lint/correctness/useExhaustiveDependencies: the subject says all that the question depends on
  useEffect(() => {
    if (subject) load([], 1);
    return () => {
      newest.current = undefined;
    };
  }, [subject]);

  const isCurrent = held.subject === subject;
  const pages = isCurrent ? held.pages : [];
  const state = isCurrent ? held.state : 'loading';
  const last = pages.at(-1);
  // A person whose place has changed between two requests can be on both pages.
  const rows = uniqBy(
    pages.flatMap((page) => page.rows),
    (row) => row.userId ?? `group ${row.groupId}`,
  );

  function loadMore() {
    setHeld({ subject, pages, state: 'loading' });
    load(pages, pages.length + 1);
  }
  useWhenOnline(() => {
    if (state === 'failed' && gotNoResponse(held.error)) loadMore();
  });

  return {
    rows,
    first: pages[0],
    hasMore: last?.hasMore === true && !(last.count && rows.length >= last.count),
    isLoading: state === 'loading',
    hasFailed: state === 'failed',
    error: isCurrent ? held.error : undefined,
    /** Loads the next page. After a failure, tries the same page again. */
    loadMore,
    /** Reloads all shown pages. The old rows stay visible until the new ones have loaded. */
    refresh() {
      if (state !== 'loading') load([], pages.length, true);
    },
  };
}

export type RankingPages = ReturnType<typeof useRankingPages>;
