import { useLayoutEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import { useLocation, useNavigationType } from 'react-router';
import { pageBeneath } from '~/core/addresses/pages';
import { tabStorage } from '~/core/device/storage';
import { selectIsAnythingFetching } from '~/core/store/services';
import type { AppStore } from '~/core/store/store';
import { hasAllFiles } from './loading/pageFiles';
import { holdScroll } from './ui/behaviour/holdScroll';

const STORAGE_KEY = 'pageScroll';

interface Visit {
  page: string;
  offset: number;
}

/** Scroll positions by history entry. They survive a reload. */
const visits = new Map<number, Visit>(JSON.parse(tabStorage.getItem(STORAGE_KEY) ?? '[]'));
window.addEventListener('pagehide', () => tabStorage.setItem(STORAGE_KEY, JSON.stringify([...visits])));
// Switches off the browser's own restoration of the scroll position, because it doesn't wait for the page's
// content.
window.history.scrollRestoration = 'manual';

/** The router's number of the current history entry. */
const currentEntry = () => (window.history.state as { idx?: number } | null)?.idx ?? 0;

let isBack = false;

/** Whether people came back to this page and its scroll position is being restored. */
export const isBackInPlace = () => isBack;

/** Opens new pages at the top, and restores the scroll position when people come back to a page. */
export function usePageScroll() {
  const store = useStore() as AppStore;
  const location = useLocation();
  const page = pageBeneath(location);
  const isNew = useNavigationType() === 'PUSH';
  const shownPage = useRef<string>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each entry
  useLayoutEffect(() => {
    const entry = currentEntry();
    const isSamePage = shownPage.current === page;
    shownPage.current = page;
    const last = visits.get(entry);
    // Ignores scroll positions of other pages. After a reload, the sign-in page may be shown in the history
    // entry of the page that people left.
    const left = !isNew && !isSamePage && last?.page === page ? last.offset : undefined;
    isBack = left !== undefined;
    // Number of successive checks without a running request. One is not enough, because pages request their
    // data after the first rendering.
    let looks = 0;
    const isComplete = () => {
      const hasAll = hasAllFiles(0) && !selectIsAnythingFetching(store.getState());
      looks = hasAll ? looks + 1 : 0;
      return !isBack || looks > 1;
    };
    const hold = isSamePage ? undefined : holdScroll(() => document.documentElement, left ?? 0, isComplete);

    const remember = () => {
      if (!hold?.isHeld()) visits.set(entry, { page, offset: window.scrollY });
    };
    remember();
    window.addEventListener('scroll', remember, { passive: true });
    return () => {
      window.removeEventListener('scroll', remember);
      hold?.letGo();
    };
  }, [store, location.key, page]);
}
