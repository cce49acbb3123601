/** What may take the focus. */
const FOCUSABLE =
  'a[href], button, input, select, textarea, iframe, audio[controls], video[controls], summary, [tabindex], [contenteditable="true"]';

/** Unit tests have no layout. */
const isVisible = (element: HTMLElement) =>
  element.checkVisibility?.({ visibilityProperty: true }) ??
  getComputedStyle(element).visibility !== 'hidden';

/** What the Tab key can reach inside an element, in order. */
export function focusableIn(element: HTMLElement): HTMLElement[] {
  return Array.from(element.querySelectorAll<HTMLElement>(FOCUSABLE)).filter(
    (candidate) =>
      candidate.tabIndex >= 0 &&
      !candidate.matches(':disabled') &&
      !candidate.closest('[hidden], [inert]') &&
      isVisible(candidate),
  );
}
