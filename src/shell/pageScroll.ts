import { useLayoutEffect, useRef } from 'react';
import { useStore } from 'react-redux';
import { type Location, useLocation, useNavigationType } from 'react-router';
import { pageBeneath } from '~/core/pages';
import { selectIsAnythingFetching } from '~/core/store/services';
import type { AppStore } from '~/core/store/store';
import { hasAllFiles } from './pageFiles';
import { holdScroll } from './ui/holdScroll';

const STORAGE_KEY = 'pageScroll';

/** Where people had scrolled to, by visit; also after a reload of the tab. */
const offsets = new Map<string, number>(JSON.parse(sessionStorage.getItem(STORAGE_KEY) ?? '[]'));
window.addEventListener('pagehide', () => sessionStorage.setItem(STORAGE_KEY, JSON.stringify([...offsets])));
// A browser that does it itself does not wait for what a page shows.
window.history.scrollRestoration = 'manual';

/** One visit of a page; the first of a tab has no key of its own. */
const visitOf = (location: Location) => `${location.key} ${pageBeneath(location)}`;

let isBack = false;

/** Whether people have come back to a page, at the place where they left it. */
export const isBackInPlace = () => isBack;

/** Begins each page at its top, and leads people who come back to one to where they were. */
export function usePageScroll() {
  const store = useStore() as AppStore;
  const location = useLocation();
  const isReturn = useNavigationType() === 'POP';
  const visit = visitOf(location);
  const page = pageBeneath(location);
  const shownPage = useRef<string>(undefined);

  useLayoutEffect(() => {
    const isSamePage = shownPage.current === page;
    shownPage.current = page;
    const left = isReturn && !isSamePage ? offsets.get(visit) : undefined;
    isBack = left !== undefined;
    const isComplete = () => !isBack || (hasAllFiles(0) && !selectIsAnythingFetching(store.getState()));
    const hold = isSamePage ? undefined : holdScroll(() => document.documentElement, left ?? 0, isComplete);

    const remember = () => {
      if (!hold?.isHeld()) offsets.set(visit, window.scrollY);
    };
    remember();
    window.addEventListener('scroll', remember, { passive: true });
    return () => {
      window.removeEventListener('scroll', remember);
      hold?.letGo();
    };
  }, [store, isReturn, visit, page]);
}
