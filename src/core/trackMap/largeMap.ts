/** Size of a map on a large screen, in pixels. */
export const largeMapSize = (isExpanded: boolean) => ({ width: isExpanded ? 890 : 713, height: 496 });
