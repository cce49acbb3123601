import { useWatch } from 'react-hook-form';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectResult } from '~/core/store/entities';
import { type StoreState, useAppSelector } from '~/core/store/store';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { TRACK_TYPES } from '~/data/trackTypes';
import type { TrackValues } from './tracks';

const BACKGROUNDS = [1, 2, 3, 4, 5, 6].map((number) => ({
  path: '_system/tracks',
  filename: `track-background-0${number}.jpg`,
}));

/** Pages of a company's own and library tracks are not made here; a track that is one stays so. */
const PAGES = [
  { value: TRACK_TYPES.TRACK_TYPE_CUSTOM_HTML, label: 'vyx.admin.TrackFormV2.TypeCustom' },
  { value: TRACK_TYPES.TRACK_TYPE_LIBRARY, label: 'vyx.admin.TrackFormV2.TypeLibrary' },
];

/** The types to choose from, with the stored one of a track whose type can't be chosen. */
export const typeOptions = (state: StoreState, types: { value: string; label: string }[]) => {
  const stored = selectResult(state, 'track__inEditor')?.type_id;
  return [...types, ...PAGES.filter(({ value }) => value === stored)];
};

/** How large the picture should be depends on where it will stand. */
function usePictureHelp() {
  const type = useWatch<TrackValues>({ name: 'type_id' });
  const isExpanded = useAppSelector(selectExpandedViewEnabled);
  if (type === TRACK_TYPES.TRACK_TYPE_GALLERY) {
    return {
      help: isExpanded
        ? 'vyx.admin.TrackFormTypeLista.TrackImageHelpV2'
        : 'vyx.admin.TrackFormTypeLista.TrackImageHelp',
    };
  }
  return {
    help: isExpanded ? 'vyx.admin.TrackFormV2.ListaImageFullSize' : 'vyx.admin.TrackFormV2.ListaImageSize',
  };
}

/** The picture of a track, in the folder that all tracks share: each has a name of its own. */
export const pictureField = {
  type: 'InputMediaLibrary',
  name: 'file',
  path: 'trilhas',
  extensions: FILE_EXTENSIONS.imagesWithGif.extensions,
  templateLibraryFiles: BACKGROUNDS,
  hideInput: true,
  previewWidth: 55,
  previewHeight: 55,
  useProps: usePictureHelp,
} as const;
