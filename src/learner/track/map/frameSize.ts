import { isNativeApp } from '~/core/device/nativeShell';
import { fullPictureSize, largeMapSize } from '~/core/trackMap/largeMap';
import type { MapBackground } from '~/core/trackMap/layers';
import { isMobileMap, mobileMapSize } from '~/core/trackMap/mobileMap';

const HAND_MADE_HEIGHT = 500;

/** Maps are enlarged at most by this factor, because they would look blurred otherwise. */
const LARGEST = 1.3;

interface FrameSize {
  /** Width as the page in the frame sees it. */
  width: number;
  height: number;
  scale: number;
}

/** The picture's own size, if the map uses it on this screen. */
export const fullSizeOf = (background: MapBackground | undefined, room: number) =>
  isNativeApp() || isMobileMap(room) ? undefined : fullPictureSize(background);

/**
 * Gives the map's page the size for which it was designed and scales the frame, because pins have fixed
 * positions. On phones, the frame is as high as the picture.
 */
export function frameSizeOf(
  background: MapBackground | undefined,
  room: number,
  isExpanded: boolean,
): FrameSize {
  if (!isMobileMap(room)) {
    const { width, height } = largeMapSize(isExpanded);
    return { width, height: background ? height : HAND_MADE_HEIGHT, scale: Math.min(room / width, LARGEST) };
  }
  const { width, height } = mobileMapSize(background);
  if (background?.mobileAllowScrollHorizontal) return { width: room, height, scale: 1 };
  return { width, height, scale: Math.min(room / width, LARGEST) };
}
