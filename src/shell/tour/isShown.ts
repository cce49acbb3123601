/**
 * True if the first match has a layout box; `display: none` leaves none.
 */
export const isShown = (selector: string) =>
  (document.querySelector(selector)?.getClientRects().length ?? 0) > 0;
