export const TRACK_TYPES = {
  TRACK_TYPE_CUSTOM_HTML: 'customhtml',
  TRACK_TYPE_LIBRARY: 'library',
  TRACK_TYPE_CUSTOM: 'custom',
  TRACK_TYPE_LIST: 'lista',
  TRACK_TYPE_GALLERY: 'gallery',
  TRACK_TYPE_ICONS: 'icons',
} as const;

interface TrackType {
  /** label key */
  label: string;
  /** tracks of this type show a web page, whose address stands in the field for the picture */
  isPage?: true;
  /** administrators can let the track fill the width or height of the page */
  isStretchable?: true;
  /** shows its modules below each other; several such tracks can share one menu entry */
  isList?: true;
  isGallery?: true;
  /** shows its modules as cards, even if the learner chose the list */
  isAlwaysGrid?: true;
}

const CUSTOM = 'vyx.admin.TrackList.TrackType.Custom';

const ROWS: Record<string, TrackType> = {
  [TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML]: { label: CUSTOM, isPage: true },
  [TRACK_TYPES.TRACK_TYPE_LIBRARY]: { label: CUSTOM, isPage: true },
  [TRACK_TYPES.TRACK_TYPE_CUSTOM]: { label: CUSTOM },
  [TRACK_TYPES.TRACK_TYPE_LIST]: {
    label: 'vyx.admin.TrackList.TrackType.ListOfTopics',
    isStretchable: true,
    isList: true,
  },
  [TRACK_TYPES.TRACK_TYPE_GALLERY]: {
    label: 'vyx.admin.TrackList.TrackType.Gallery',
    isStretchable: true,
    isGallery: true,
  },
  [TRACK_TYPES.TRACK_TYPE_ICONS]: {
    label: 'vyx.admin.TrackList.TrackType.Icon',
    isStretchable: true,
    isAlwaysGrid: true,
  },
};

export const trackTypeOf = ({ typeId }: { typeId: string }): Partial<TrackType> => ROWS[typeId] ?? {};
