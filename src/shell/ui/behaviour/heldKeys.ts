/** Selector of elements that act on a click. */
export const PRESSED = ['a', 'button', 'summary']
  .concat(['button', 'link', 'menuitem', 'option', 'tab'].map((role) => `[role="${role}"]`))
  .join();

/** Within this time after a change of the screen, a key press was meant for the previous screen. */
const HASTE_MS = 300;

let handedOn: { to: Element; at: number } | undefined;

/**
 * Focuses an element in place of a control that has disappeared. A key press shortly afterwards is ignored.
 */
export function handFocusOn(to: HTMLElement, options?: FocusOptions) {
  to.focus(options);
  handedOn = { to, at: performance.now() };
}

/**
 * Ignores the repeated presses of a held Enter or Space key: they would reach the control or field that has
 * replaced the first one.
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
    // A key other than Enter or Space shows that the person has noticed where the focus is now, so later
    // presses are no longer ignored.
    if (!isPress) handedOn = undefined;
    const isHasty = target === handedOn?.to && performance.now() - handedOn.at < HASTE_MS;
    if (isHasty) return stop(event);
    if (!repeat || !isPress || (target === start && !(target as Element).matches?.(PRESSED))) return;
    stop(event);
  };
  document.addEventListener('keydown', ignore, true);
  return () => document.removeEventListener('keydown', ignore, true);
}
