/*
 * Keeps the side menu's view in the store in step with the window's vertical scroll position on
 * mobile viewports. One scroll listener lives as long as the component that uses the hook.
 */
import { useEffect } from 'react';
import { useStore } from 'react-redux';
import { isViewportMobile } from '~/core/device/platform';
import type { AppStore } from '~/core/store/store';
import { changeSideMenuView } from '~/core/store/ui';

const COMPACT_FROM = 60;

/** Makes the side menu compact on phones once people scroll, except while they play a module. */
export function useSideMenuScrollRule() {
  const store = useStore() as AppStore;
  useEffect(() => {
    const onScrollHandler = () => {
      if (!isViewportMobile()) return;
      const isCompact = window.scrollY >= COMPACT_FROM && !window.location.href.includes('round');
      const view = isCompact ? 'compact' : 'default';
      // Scroll events come in bursts: at 60 and then at 300 the view is 'compact' both times, so
      // only the first one dispatches.
      if (view !== store.getState().ui.sideMenuView) store.dispatch(changeSideMenuView(view));
    };
    window.addEventListener('scroll', onScrollHandler, { passive: true });
    return () => window.removeEventListener('scroll', onScrollHandler);
  }, [store]);
}
