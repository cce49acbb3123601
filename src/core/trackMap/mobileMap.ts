/** Width from which a map uses its positions for large screens. */
export const WIDE_MAP_WIDTH = 534;

/** Whether a map of this width uses its positions for phones. */
export const isMobileMap = (width: number) => width < WIDE_MAP_WIDTH || /iphone/i.test(navigator.userAgent);
