import { type UseFormReturn, useWatch } from 'react-hook-form';
import { selectExpandedViewEnabled } from '~/core/settings';
import { useAppSelector } from '~/core/store/store';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { TRACK_TYPES, trackTypeOf } from '~/data/trackTypes';
import type { Around } from '../kit/form/elements';
import { writeInto } from '../kit/form/writeInto';
import type { TrackValues } from './tracks';

const BACKGROUNDS = [1, 2, 3, 4, 5, 6].map((number) => ({
  path: '_system/tracks',
  filename: `track-background-0${number}.jpg`,
}));

/** Names shown to people for the fields that hold a track's page. */
export const PAGE_NAMES = {
  UploadedImage: 'vyx.admin.TrackFormV2.TypeCustom',
  json_data: 'vyx.admin.TrackFormV2.TypeCustom',
};

/**
 * The kind of file that a type of track needs: a page from the library, a page made by the company, or a
 * picture.
 */
function fileKindOf(type: unknown) {
  if (type === TRACK_TYPES.TRACK_TYPE_LIBRARY) return 'library';
  return trackTypeOf({ typeId: String(type) }).isPage ? 'page' : 'picture';
}

/**
 * Empties the field for the track's page or picture if the new type needs another kind of file. When people
 * return to the stored type, the stored file returns too.
 */
export function changeType(type: unknown, form: UseFormReturn<TrackValues>, { before, stored }: Around) {
  const kind = fileKindOf(type);
  if (kind === fileKindOf(before)) return;
  // A track with a page from the library keeps that page until people choose another one.
  if (kind === 'page' && fileKindOf(before) === 'library' && fileKindOf(stored.type_id) !== kind) return;
  const { file = '', library_track_id = null } = fileKindOf(stored.type_id) === kind ? stored : {};
  writeInto(form, 'file', file);
  writeInto(form, 'library_track_id', library_track_id);
}

/** The recommended size of the picture depends on the type of track. */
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

/**
 * File name and recommended size of a track's picture in the classic form. The size differs if the
 * track shows pictures of its modules.
 */
function useClassicPicture() {
  const [hasPictures, id] = useWatch<TrackValues, ['allow_thumbnail', 'track_id']>({
    name: ['allow_thumbnail', 'track_id'],
  });
  const size = useAppSelector(selectExpandedViewEnabled) ? 'FullSize' : '';
  return {
    called: id ? `game_trilha_${id}` : 'game_trilha',
    help: hasPictures
      ? `vyx.admin.TrackFormTypeLista.TrackImage${size}Help`
      : `vyx.admin.TrackForm.ListaImage${size || 'Size'}`,
  };
}

/** The picture of a track. All tracks share a folder, so every picture needs a name of its own. */
export const pictureField = {
  type: 'InputMediaLibrary',
  name: 'file',
  customClass: 'TrackFormType TrackFormTypeLista TrackFormTypeLista__MediaLibrary',
  path: 'trilhas',
  extensions: FILE_EXTENSIONS.imagesWithGif.extensions,
  templateLibraryFiles: BACKGROUNDS,
  hideInput: true,
  previewWidth: 55,
  previewHeight: 55,
  useProps: usePictureHelp,
} as const;

/** The classic form stores the full address of the picture instead of the file name. */
export const classicPictureField = {
  ...pictureField,
  label: 'vyx.admin.TrackForm.BackgroundImageTrackList',
  showFullUrl: true,
  useProps: useClassicPicture,
} as const;
