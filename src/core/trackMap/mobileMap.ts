/** From this width on a map shows its places for a large screen. */
export const WIDE_MAP_WIDTH = 534;

/** Whether a map that has this much room shows its places for phones. */
export const isMobileMap = (width: number) => width < WIDE_MAP_WIDTH || /iphone/i.test(navigator.userAgent);
