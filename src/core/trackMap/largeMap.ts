/** The room that maps get on a large screen, and hand-made pages almost. */
export const largeMapSize = (isExpanded: boolean) => ({ width: isExpanded ? 890 : 713, height: 496 });
