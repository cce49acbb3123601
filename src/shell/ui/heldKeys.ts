/** What a press does something to. */
export const PRESSED = ['a', 'button', 'summary']
  .concat(['button', 'link', 'menuitem', 'option', 'tab'].map((role) => `[role="${role}"]`))
  .join();

/**
 * A key that stays down presses a button once: its next press would hit what has come into the place of the first, or
 * write into the field that has the focus now.
 */
export function ignoreHeldKeys() {
  let start: EventTarget | null = null;
  const ignore = (event: KeyboardEvent) => {
    const { key, repeat, target } = event;
    if (!repeat) start = target;
    const isPress = key === 'Enter' || key === ' ';
    if (!repeat || !isPress || (target === start && !(target as Element).matches?.(PRESSED))) return;
    event.preventDefault();
    event.stopPropagation();
  };
  document.addEventListener('keydown', ignore, true);
  return () => document.removeEventListener('keydown', ignore, true);
}
