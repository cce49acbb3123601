import type { MapBackground } from './layers';

/** Size of a map on a large screen, in pixels. */
export const largeMapSize = (isExpanded: boolean) => ({ width: isExpanded ? 890 : 713, height: 496 });

/** The picture's own size, if the map is set to use it on large screens. */
export const fullPictureSize = ({
  desktopFillMaximumImageSize,
  desktopBgWidth: width,
  desktopBgHeight: height,
}: MapBackground = {}) => (desktopFillMaximumImageSize && width && height ? { width, height } : undefined);
