const TYPED_INTO = 'input, textarea, [contenteditable]';

/** Keeps the field being typed into in sight when a phone turns or opens its keyboard. The result ends that. */
export function keepFieldInSight() {
  let { innerWidth: width, innerHeight: height } = window;
  function look() {
    // The browser's own bars come and go with scrolling, and take less than a keyboard.
    const hasChanged = window.innerWidth !== width || window.innerHeight < 0.75 * height;
    ({ innerWidth: width, innerHeight: height } = window);
    if (!hasChanged) return;
    // The browser places the page first.
    requestAnimationFrame(() => {
      const field = document.activeElement;
      if (field?.matches(TYPED_INTO)) field.scrollIntoView({ block: 'nearest' });
    });
  }
  window.addEventListener('resize', look);
  return () => window.removeEventListener('resize', look);
}
