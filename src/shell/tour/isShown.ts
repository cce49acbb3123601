/** Whether something is on the page for people to see. */
export const isShown = (selector: string) =>
  (document.querySelector(selector)?.getClientRects().length ?? 0) > 0;
