/** How a track is drawn. */
export const TRACK_TYPES = {
  TRACK_TYPE_CUSTOM_HTML: 'customhtml',
  TRACK_TYPE_LIBRARY: 'library',
  TRACK_TYPE_CUSTOM: 'custom',
  TRACK_TYPE_LIST: 'lista',
  TRACK_TYPE_GALLERY: 'gallery',
  TRACK_TYPE_ICONS: 'icons',
} as const;
