/**
 * Names of windows that belong to a course in another learning system begin like this. Pages in such windows
 * store nothing on the device.
 */
export const PACKAGE_WINDOW = 'orvaneWindow';
