export const isOnline = () => navigator.onLine;

export const isRunningInWebview = () => window.isRunningInWebview === true;

const userAgent = () => navigator.userAgent.toLowerCase();

export const isAndroid = () => userAgent().includes('android');
export const isIos = () => /ios|iphone|ipad/.test(userAgent());
export const isSafari = () => userAgent().includes('safari') && !userAgent().includes('chrome');

/**
 * Whether the device is a phone or tablet, which cannot hover. No single test is enough: some tablets claim
 * to be desktops, and some phones claim to hover.
 */
export const isTouchDevice = () =>
  isAndroid() || isIos() || window.matchMedia?.('(hover: none)').matches === true;

/** Largest width of the phone layout. Style sheets use the same value. */
export const MOBILE_MAX_WIDTH = 767;
export const isViewportMobile = () => window.innerWidth <= MOBILE_MAX_WIDTH;
