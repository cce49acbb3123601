/**
 * How the names of the windows and frames begin in which a package in another learning system opens the application, and
 * that of a frame of another site that had none.
 */
export const PACKAGE_WINDOW = 'orvaneWindow';
