export const isOnline = () => navigator.onLine;

export const isRunningInWebview = () => window.isRunningInWebview === true;

const userAgent = () => navigator.userAgent.toLowerCase();

export const isAndroid = () => userAgent().includes('android');
export const isIos = () => /ios|iphone|ipad/.test(userAgent());
/**
 * Whether the browser uses Safari's engine. Applications on an iPhone's home screen and browsers inside other
 * apps don't name Safari itself.
 */
export const isSafari = () => userAgent().includes('applewebkit') && !userAgent().includes('chrome');

/**
 * Whether the device is a phone or tablet, which cannot hover. No single test is enough: some tablets claim
 * to be desktops, and some phones claim to hover.
 */
export const isTouchDevice = () =>
  isAndroid() || isIos() || window.matchMedia?.('(hover: none)').matches === true;

/**
 * Whether the window is at most this wide, in pixels at the usual font size. Larger text in the browser
 * counts as a narrower window, as in style sheets, whose `@media` rules use `em`.
 */
export const isWindowUpTo = (width: number) => window.matchMedia(`(max-width: ${width / 16}em)`).matches;

/** Largest width of the phone layout. Style sheets use the same value. */
export const MOBILE_MAX_WIDTH = 767;
export const isViewportMobile = () => isWindowUpTo(MOBILE_MAX_WIDTH);
