import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import type { FormElement } from '../form/elements';

interface WithPictures {
  post_images: { image: string }[];
}

const element = (path: string) =>
  ({
    name: 'post_images',
    label: 'vyx.admin.TextPictures.Label',
    fieldArray: [
      {
        type: 'InputMediaLibrary',
        name: 'image',
        label: 'vyx.admin.TextPictures.Picture',
        help: 'vyx.admin.TextPictures.Help',
        path,
        extensions: FILE_EXTENSIONS.images.extensions,
        showFullUrl: true,
      },
    ],
  }) satisfies FormElement<WithPictures>;

/** Uploads pictures into a folder, whose addresses are then used in a text. */
export const picturesForText = (path: string) => ({
  element: element(path),
  start: { post_images: [{ image: '' }] },
});
