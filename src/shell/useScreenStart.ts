import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigationType } from 'react-router';
import { pageBeneath } from '~/core/addresses/pages';
import { topDialog } from './ui/dialogs/openDialogs';

const visibleMain = () =>
  [...document.querySelectorAll<HTMLElement>('main')].find((main) => main.getClientRects().length);

/** Element that people focused while the screen was still loading. */
let goneTo: EventTarget | null = null;

/**
 * Focuses a new screen's heading, even if it appears late, unless people have already focused something else.
 */
function goToStart() {
  const ending = new AbortController();
  let given: HTMLElement | undefined;

  function go() {
    const main = visibleMain();
    if (!main || topDialog()) return;
    const active = document.activeElement;
    // Some screens focus a field or another element themselves.
    const hasOwnStart =
      main.contains(active) && (given ? active !== given : active?.matches('input, textarea'));
    if (hasOwnStart) return ending.abort();

    const heading = main.querySelector('h1');
    const start = heading ?? main;
    // Set before the focus moves, so that `noteMove` doesn't take this for a move by the person.
    given = start;
    if (active !== start) {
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
  // Notes where people move the focus. Listens to `focusin`, because screen readers can move the focus
  // without a key event.
  const noteMove = ({ target, relatedTarget }: FocusEvent) => {
    if (relatedTarget !== given) return;
    goneTo = target;
    ending.abort();
  };
  document.addEventListener('focusin', noteMove, { signal: ending.signal });
  changes.observe(document.body, { childList: true, subtree: true, attributeFilter: ['hidden'] });
  go();
  return () => ending.abort();
}

/**
 * Focuses the start of each new screen, for the keyboard and screen readers. Browsers do this for the first
 * screen.
 */
export function useScreenStart() {
  const page = pageBeneath(useLocation());
  const shown = useRef(page);
  const way = useNavigationType();
  // After a redirect, the focus stays on an element that people focused while the previous screen was
  // loading.
  const hasGoneOn = useEffectEvent(() => way === 'REPLACE' && document.activeElement === goneTo);
  useLayoutEffect(() => {
    if (shown.current === page) return;
    shown.current = page;
    if (navigator.userActivation?.hasBeenActive && !hasGoneOn()) return goToStart();
  }, [page]);
}
