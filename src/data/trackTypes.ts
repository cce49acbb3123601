export const TRACK_TYPES = {
  TRACK_TYPE_CUSTOM_HTML: 'customhtml',
  TRACK_TYPE_LIBRARY: 'library',
  TRACK_TYPE_CUSTOM: 'custom',
  TRACK_TYPE_LIST: 'lista',
  TRACK_TYPE_GALLERY: 'gallery',
  TRACK_TYPE_ICONS: 'icons',
} as const;

interface TrackType {
  /** key of its name */
  label: string;
  /** its `file` is the address of a page, not of a picture */
  isPage?: true;
  /** may fill the page; custom tracks have a size of their own */
  isStretchable?: true;
  /** shows its modules below each other, and can stand with others of its kind behind one entry of a menu */
  isList?: true;
  /** shows its modules as rows of pictures */
  isGallery?: true;
  /** shows its modules as cards even where the learner has chosen the list */
  isAlwaysGrid?: true;
}

const CUSTOM = 'vyx.admin.TrackList.TrackType.Custom';

/** How each type of track is drawn. */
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
