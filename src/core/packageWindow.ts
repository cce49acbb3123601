/** How the names of the windows and frames begin in which a package in another learning system opens the application. */
export const PACKAGE_WINDOW = 'orvaneWindow';
