const FOCUSABLE =
  'a[href], button, input, select, textarea, iframe, audio[controls], video[controls], summary, [tabindex], [contenteditable="true"]';

/** `checkVisibility` is missing in unit tests, which have no layout. */
const isVisible = (element: HTMLElement) =>
  element.checkVisibility?.({ visibilityProperty: true }) ??
  getComputedStyle(element).visibility !== 'hidden';

/** Elements that the Tab key can reach, in their order. */
export function focusableIn(element: HTMLElement): HTMLElement[] {
  return Array.from(element.querySelectorAll<HTMLElement>(FOCUSABLE)).filter(
    (candidate) =>
      candidate.tabIndex >= 0 &&
      !candidate.matches(':disabled') &&
      !candidate.closest('[hidden], [inert]') &&
      isVisible(candidate),
  );
}
