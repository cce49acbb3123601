import { type UseFormReturn, useWatch } from 'react-hook-form';
import { selectExpandedViewEnabled } from '~/core/settings';
import { selectResult } from '~/core/store/entities';
import { useAppSelector } from '~/core/store/store';
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { TRACK_TYPES, trackTypeOf } from '~/data/trackTypes';
import type { Around } from '../kit/form/elements';
import { writeInto } from '../kit/form/writeInto';
import { NO_FILE, type TrackValues } from './tracks';

const BACKGROUNDS = [1, 2, 3, 4, 5, 6].map((number) => ({
  path: '_system/tracks',
  filename: `track-background-0${number}.jpg`,
}));

/** What the section of a track's page changes. */
export const PAGE_NAMES = {
  UploadedImage: 'vyx.admin.TrackFormV2.TypeCustom',
  json_data: 'vyx.admin.TrackFormV2.TypeCustom',
};

/** What the `file` of a track is. */
function fileKindOf(type: unknown) {
  if (type === TRACK_TYPES.TRACK_TYPE_LIBRARY) return 'library';
  return trackTypeOf({ typeId: String(type) }).isPage ? 'page' : 'picture';
}

/** A picture is no page, and another type none of its own: each track gets back what it had when its type comes back. */
export function changeType(type: unknown, form: UseFormReturn<TrackValues>, { before, state }: Around) {
  const kind = fileKindOf(type);
  if (kind === fileKindOf(before)) return;
  const stored = selectResult(state, 'track__inEditor');
  // The page of a library stays until there is another one.
  if (kind === 'page' && fileKindOf(before) === 'library' && fileKindOf(stored?.type_id) !== kind) return;
  const { file, library_track_id = null } = stored && fileKindOf(stored.type_id) === kind ? stored : {};
  writeInto(form, 'file', file === NO_FILE ? '' : (file ?? ''));
  writeInto(form, 'library_track_id', library_track_id);
}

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

/** The same for the first editor, where a list may show its modules with pictures, and the file's name its track. */
function useFirstPicture() {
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

/** The picture of a track, in the folder that all tracks share: each has a name of its own. */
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

/** The first editor stores the picture's whole address. */
export const firstPictureField = {
  ...pictureField,
  label: 'vyx.admin.TrackForm.BackgroundImageTrackList',
  showFullUrl: true,
  useProps: useFirstPicture,
} as const;
