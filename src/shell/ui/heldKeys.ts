/** What a press does something to. */
export const PRESSED = ['a', 'button', 'summary']
  .concat(['button', 'link', 'menuitem', 'option', 'tab'].map((role) => `[role="${role}"]`))
  .join();

/** A key that stays down presses a button once: its next press would hit what has come into the place of the first. */
export function ignoreHeldKeys() {
  const ignore = (event: KeyboardEvent) => {
    const isPress = event.key === 'Enter' || event.key === ' ';
    if (!event.repeat || !isPress || !(event.target as Element).matches?.(PRESSED)) return;
    event.preventDefault();
    event.stopPropagation();
  };
  document.addEventListener('keydown', ignore, true);
  return () => document.removeEventListener('keydown', ignore, true);
}
