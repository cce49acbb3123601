const TYPED_INTO = 'input, textarea, [contenteditable]';

/**
 * Scrolls to the focused field when a phone is turned or opens its keyboard. Returns a function that stops
 * this behaviour.
 */
export function keepFieldInSight() {
  let { innerWidth: width, innerHeight: height } = window;
  function look() {
    // Smaller changes of the height come from the browser's own bars, which hide while scrolling.
    const hasChanged = window.innerWidth !== width || window.innerHeight < 0.75 * height;
    ({ innerWidth: width, innerHeight: height } = window);
    if (!hasChanged) return;
    // Waits until the browser has adjusted its own scroll position.
    requestAnimationFrame(() => {
      const field = document.activeElement;
      if (field?.matches(TYPED_INTO)) field.scrollIntoView({ block: 'nearest' });
    });
  }
  window.addEventListener('resize', look);
  return () => window.removeEventListener('resize', look);
}
