/** Scrolls to the start of a list or section and focuses it. */
export function goToStart(element: HTMLElement | null | undefined) {
  if (!element) return;
  element.tabIndex = -1;
  element.focus({ preventScroll: true });
  element.scrollIntoView?.();
}
