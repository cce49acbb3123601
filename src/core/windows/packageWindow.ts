/**
 * Beginning of the window names that course packages in other learning systems use. Also names a frame that
 * has no name.
 */
export const PACKAGE_WINDOW = 'orvaneWindow';
