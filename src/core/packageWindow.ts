/** The name of the window in which a package in another learning system opens the application. */
export const PACKAGE_WINDOW = 'orvaneWindow';
