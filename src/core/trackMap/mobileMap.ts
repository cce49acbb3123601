import type { MapBackground } from './layers';

/** Width from which a map uses its positions for large screens. */
const WIDE_MAP_WIDTH = 534;

const USUAL = { width: 414, height: 736 };

/** Whether a map of this width uses its positions for phones. */
export const isMobileMap = (width: number) => width < WIDE_MAP_WIDTH || /iphone/i.test(navigator.userAgent);

/** Size of a map on phones, in pixels. Only a map that scrolls sideways is wider than a phone. */
export function mobileMapSize({
  mobileBgWidth,
  mobileBgHeight,
  mobileAllowScrollHorizontal,
}: MapBackground = {}) {
  const width = Number(mobileBgWidth) || USUAL.width;
  const fits = mobileAllowScrollHorizontal || width < WIDE_MAP_WIDTH;
  return { width: fits ? width : USUAL.width, height: Number(mobileBgHeight) || USUAL.height };
}
