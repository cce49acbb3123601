/** What a press does something to. */
export const PRESSED = ['a', 'button', 'summary']
  .concat(['button', 'link', 'menuitem', 'option', 'tab'].map((role) => `[role="${role}"]`))
  .join();

/** A press this soon after a change of screen was meant for the old one. */
const HASTE_MS = 300;

let handedOn: { to: Element; at: number } | undefined;

/** Gives the focus to what stands next to a pressed control that has gone. A quick second press was not meant for it. */
export function handFocusOn(to: HTMLElement, options?: FocusOptions) {
  to.focus(options);
  handedOn = { to, at: performance.now() };
}

/**
 * A key that stays down presses a button once: its next press would hit what has come into the place of the first, or
 * write into the field that has the focus now.
 */
export function ignoreHeldKeys() {
  const stop = (event: KeyboardEvent) => {
    event.preventDefault();
    event.stopPropagation();
  };
  let start: EventTarget | null = null;
  const ignore = (event: KeyboardEvent) => {
    const { key, repeat, target } = event;
    if (!repeat) start = target;
    const isPress = key === 'Enter' || key === ' ';
    // Another key shows that the person has seen the new screen.
    if (!isPress) handedOn = undefined;
    const isHasty = target === handedOn?.to && performance.now() - handedOn.at < HASTE_MS;
    if (isHasty) return stop(event);
    if (!repeat || !isPress || (target === start && !(target as Element).matches?.(PRESSED))) return;
    stop(event);
  };
  document.addEventListener('keydown', ignore, true);
  return () => document.removeEventListener('keydown', ignore, true);
}
