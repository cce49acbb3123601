import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { useLocation, useNavigationType } from 'react-router';
import { pageBeneath } from '~/core/addresses/pages';
import { topDialog } from './ui/dialogs/openDialogs';

const visibleMain = () =>
  [...document.querySelectorAll<HTMLElement>('main')].find((main) => main.checkVisibility());

/** Where people have gone from the start of a screen that was not all there yet. */
let goneTo: EventTarget | null = null;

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
    // Set before the focus moves, so that moving from one start to the next doesn't count as the person's own move.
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
  // Screen readers move the focus without a key that the page hears of.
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

/** A new screen begins at its start for the keyboard and for screen readers, too. The first one does so by itself. */
export function useScreenStart() {
  const page = pageBeneath(useLocation());
  const shown = useRef(page);
  const way = useNavigationType();
  // A page that leads on to another by itself was not all there yet.
  const hasGoneOn = useEffectEvent(() => way === 'REPLACE' && document.activeElement === goneTo);
  useLayoutEffect(() => {
    if (shown.current === page) return;
    shown.current = page;
    if (navigator.userActivation?.hasBeenActive && !hasGoneOn()) return goToStart();
  }, [page]);
}
