import { useEffect } from 'react';
import { useStore } from 'react-redux';
import { isViewportMobile } from '~/core/device/platform';
import type { AppStore } from '~/core/store/store';
import { changeSideMenuView } from '~/core/store/ui';

const COMPACT_FROM = 60;

/** On phones the side menu turns compact once the page has been scrolled, except while a module is played. */
export function useSideMenuScrollRule() {
  const store = useStore() as AppStore;
  useEffect(() => {
    const onScrollHandler = () => {
      if (!isViewportMobile()) return;
      const isCompact = window.scrollY >= COMPACT_FROM && !window.location.href.includes('round');
      const view = isCompact ? 'compact' : 'default';
      if (view !== store.getState().ui.sideMenuView) store.dispatch(changeSideMenuView(view));
    };
    window.addEventListener('scroll', onScrollHandler, { passive: true });
    return () => window.removeEventListener('scroll', onScrollHandler);
  }, [store]);
}
