import { useLayoutEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import { useLocation, useNavigationType } from 'react-router';
import { pageBeneath } from '~/core/addresses/pages';
import { tabStorage } from '~/core/device/storage';
import { selectIsAnythingFetching } from '~/core/store/services';
import type { AppStore } from '~/core/store/store';
import { hasAllFiles } from './pageFiles';
import { holdScroll } from './ui/behaviour/holdScroll';

const STORAGE_KEY = 'pageScroll';

interface Visit {
  page: string;
  offset: number;
}

/** Where people had scrolled to, by the entries of the tab's history; also after a reload. */
const visits = new Map<number, Visit>(JSON.parse(tabStorage.getItem(STORAGE_KEY) ?? '[]'));
window.addEventListener('pagehide', () => tabStorage.setItem(STORAGE_KEY, JSON.stringify([...visits])));
// A browser that does it itself does not wait for what a page shows.
window.history.scrollRestoration = 'manual';

/** The router numbers them. */
const currentEntry = () => (window.history.state as { idx?: number } | null)?.idx ?? 0;

let isBack = false;

/** Whether people have come back to a page, at the place where they left it. */
export const isBackInPlace = () => isBack;

/** Begins each page at its top, and leads people who come back to one to where they were. */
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
    // A reload leads here by way of the page that finds the session.
    const left = !isNew && !isSamePage && last?.page === page ? last.offset : undefined;
    isBack = left !== undefined;
    // It asks for what it shows once it is drawn, and draws that after it has come: one look is not enough.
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
