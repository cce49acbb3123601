import { useLayoutEffect, useRef } from 'react';
import { useLocation } from 'react-router';
import { pageBeneath } from '~/core/pages';
import { topDialog } from './ui/openDialogs';

const visibleMain = () =>
  [...document.querySelectorAll<HTMLElement>('main')].find((main) => main.checkVisibility());

/** Leads to the heading of a new screen, which says what it is, unless people have gone on before it is there. */
function goToStart() {
  const ending = new AbortController();
  let given: HTMLElement | undefined;

  function go() {
    const main = visibleMain();
    if (!main || topDialog()) return;
    const active = document.activeElement;
    // Some screens begin with a field, or lead on to what people have come for.
    const hasOwnStart =
      main.contains(active) && (given ? active !== given : active?.matches('input, textarea'));
    if (hasOwnStart) return ending.abort();

    const heading = main.querySelector('h1');
    const start = heading ?? main;
    if (active !== start) {
      given = start;
      start.tabIndex = -1;
      start.focus({ preventScroll: true });
    }
    if (heading && !main.querySelector('.Spinner')) ending.abort();
  }
  const changes = new MutationObserver(go);
  ending.signal.addEventListener('abort', () => changes.disconnect());
  for (const type of ['keydown', 'pointerdown']) {
    document.addEventListener(type, () => ending.abort(), { capture: true, signal: ending.signal });
  }
  changes.observe(document.body, { childList: true, subtree: true, attributeFilter: ['hidden'] });
  go();
  return () => ending.abort();
}

/** A new screen begins at its start for the keyboard and for screen readers, too. The first one does so by itself. */
export function useScreenStart() {
  const page = pageBeneath(useLocation());
  const shown = useRef(page);
  useLayoutEffect(() => {
    if (shown.current === page) return;
    shown.current = page;
    if (navigator.userActivation?.hasBeenActive) return goToStart();
  }, [page]);
}
