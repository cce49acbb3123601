/** The version of the web application, shown on the sign-in pages. */
export const APP_VERSION = '2.61.3';
