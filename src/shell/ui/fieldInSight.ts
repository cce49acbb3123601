const TYPED_INTO = 'input, textarea, [contenteditable]';

/** Whoever turns a phone while they type still sees where. The result ends that. */
export function keepFieldInSight() {
  const orientation = window.matchMedia?.('(orientation: portrait)');
  // The browser places the page first.
  const look = () =>
    requestAnimationFrame(() => {
      const field = document.activeElement;
      if (field?.matches(TYPED_INTO)) field.scrollIntoView({ block: 'nearest' });
    });
  orientation?.addEventListener('change', look);
  return () => orientation?.removeEventListener('change', look);
}
