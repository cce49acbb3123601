import { isNativeApp } from '~/core/device/nativeShell';
import { largeMapSize } from '~/core/trackMap/largeMap';
import type { BackgroundAttributes } from '~/core/trackMap/layers';
import { isMobileMap, WIDE_MAP_WIDTH } from '~/core/trackMap/mobileMap';

/** Attributes of the background, as the map's page reports them. */
export type MapBackground = Partial<BackgroundAttributes>;

const HAND_MADE_HEIGHT = 500;
const MOBILE = { width: 414, height: 736 };

/** Maps are enlarged at most by this factor, because they would look blurred otherwise. */
const LARGEST = 1.3;

export interface FrameSize {
  /** Width as the page in the frame sees it. */
  width: number;
  height: number;
  scale: number;
}

/** The picture's own size, if the map is set to use it on large screens. */
export function fullSizeOf(background: MapBackground | undefined, room: number) {
  const { desktopFillMaximumImageSize, desktopBgWidth: width, desktopBgHeight: height } = background ?? {};
  if (!desktopFillMaximumImageSize || !width || !height) return;
  return isNativeApp() || isMobileMap(room) ? undefined : { width, height };
}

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
  const { mobileBgWidth, mobileBgHeight, mobileAllowScrollHorizontal } = background ?? {};
  const height = Number(mobileBgHeight) || MOBILE.height;
  if (mobileAllowScrollHorizontal) return { width: room, height, scale: 1 };
  const own = Number(mobileBgWidth) || MOBILE.width;
  const width = own < WIDE_MAP_WIDTH ? own : MOBILE.width;
  return { width, height, scale: Math.min(room / width, LARGEST) };
}
