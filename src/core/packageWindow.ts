/** How the names of windows begin in which a package in another learning system opens the application. */
export const PACKAGE_WINDOW = 'orvaneWindow';
