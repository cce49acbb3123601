/** Version of the application, shown on the sign-in pages. */
export const APP_VERSION = '2.61.3';
