/*
 * Converts stored map attributes into CSS values. sizeOf, pictureOf and colorOf return an empty
 * string for input they don't accept, which leaves the style unset. backgroundOf picks the mobile
 * or desktop settings and brings them into one shape; its picture is still the stored string, not
 * a CSS value.
 */
import { type BackgroundAttributes, numberOf, type Pixels } from '~/core/trackMap/layers';

/** CSS length for a size; empty for missing sizes and 0. */
export const sizeOf = (value: Pixels | null | undefined) =>
  numberOf(value) > 0 ? `${numberOf(value)}px` : '';

const PICTURE = /^data:image\/[\w.+-]+[;,]/;

/** Only allows pictures embedded in the map, so that maps can't load anything from other sites. */
export const pictureOf = (picture: string | null | undefined) =>
  picture && PICTURE.test(picture) ? `url(${JSON.stringify(picture)})` : '';

/**
 * Takes 3 to 8 hexadecimal digits without the number sign: "1d5c45" becomes "#1d5c45", while "red"
 * gives an empty string.
 */
export const colorOf = (digits: string | undefined) =>
  /^[\da-f]{3,8}$/i.test(digits ?? '') ? `#${digits}` : '';

export interface Background {
  picture: string;
  width: string;
  height: string;
  size: string;
  canScrollAcross: boolean;
  canScrollDown: boolean;
}

/**
 * Indexed first by the horizontal and then by the vertical setting, so horizontal alone gives
 * "cover".
 */
const FITS = [
  ['auto', 'contain'],
  ['cover', '100% 100%'],
] as const;

export function backgroundOf(attr: BackgroundAttributes, isMobile: boolean): Background {
  if (isMobile) {
    return {
      picture: attr.mobileBgBinary,
      width: sizeOf(attr.mobileBgWidth),
      height: sizeOf(attr.mobileBgHeight),
      size: '',
      canScrollAcross: attr.mobileAllowScrollHorizontal,
      canScrollDown: attr.mobileAllowScrollVertical,
    };
  }
  // A full-size picture keeps its own dimensions and may scroll; otherwise it is fitted and
  // scrolling is off.
  const isFull = attr.desktopFillMaximumImageSize;
  return {
    picture: attr.desktopBgBinary,
    width: isFull ? sizeOf(attr.desktopBgWidth) : '',
    height: isFull ? sizeOf(attr.desktopBgHeight) : '',
    size: isFull ? '' : FITS[attr.desktopFitHorizontal ? 1 : 0][attr.desktopFitVertical ? 1 : 0],
    canScrollAcross: isFull,
    canScrollDown: isFull,
  };
}
