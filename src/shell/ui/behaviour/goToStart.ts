/** Leads to the beginning of a list or a section, with the focus, where people read on. */
export function goToStart(element: HTMLElement | null | undefined) {
  if (!element) return;
  element.tabIndex = -1;
  element.focus({ preventScroll: true });
  element.scrollIntoView?.();
}
