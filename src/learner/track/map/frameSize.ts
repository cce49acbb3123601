import { isNativeApp } from '~/core/device/nativeShell';
import { largeMapSize } from '~/core/trackMap/largeMap';
import type { BackgroundAttributes } from '~/core/trackMap/layers';
import { isMobileMap, WIDE_MAP_WIDTH } from '~/core/trackMap/mobileMap';

/** What the page of a map tells of its background. */
export type MapBackground = Partial<BackgroundAttributes>;

const HAND_MADE_HEIGHT = 500;
const MOBILE = { width: 414, height: 736 };

/** A map on a large screen may be drawn larger than it was made, as long as it stays sharp. */
const LARGEST = 1.3;

export interface FrameSize {
  /** as the page in the frame sees it */
  width: number;
  height: number;
  scale: number;
}

/** The picture's own size, for a map that wants all of the room that it takes on a large screen. */
export function fullSizeOf(background: MapBackground | undefined, room: number) {
  const { desktopFillMaximumImageSize, desktopBgWidth: width, desktopBgHeight: height } = background ?? {};
  if (!desktopFillMaximumImageSize || !width || !height) return;
  return isNativeApp() || isMobileMap(room) ? undefined : { width, height };
}

/**
 * Everything on a map has its place to the pixel, so the page gets the room that it was made for, and is shown smaller
 * or larger like a picture. On a phone it is as high as its picture, and scrolls with the page around it.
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
