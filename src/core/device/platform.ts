export const isOnline = () => navigator.onLine;

export const isRunningInWebview = () => window.isRunningInWebview === true;

const userAgent = () => navigator.userAgent.toLowerCase();

export const isAndroid = () => userAgent().includes('android');
export const isIos = () => /ios|iphone|ipad/.test(userAgent());
export const isSafari = () => userAgent().includes('safari') && !userAgent().includes('chrome');

/** A phone or a tablet, where nothing hovers. Some tablets say that they are desktops, some phones that they hover. */
export const isTouchDevice = () =>
  isAndroid() || isIos() || window.matchMedia?.('(hover: none)').matches === true;

/** The one rule for "a phone's layout"; style sheets use the same width. */
export const MOBILE_MAX_WIDTH = 767;
export const isViewportMobile = () => window.innerWidth <= MOBILE_MAX_WIDTH;
