import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import type { FormElement } from '../form/elements';

interface WithPictures {
  post_images: { image: string }[];
}

const element = (path: string, label: string) =>
  ({
    name: 'post_images',
    fieldArray: [
      {
        type: 'InputMediaLibrary',
        name: 'image',
        label,
        help: 'vyx.admin.TextPictures.Help',
        path,
        extensions: FILE_EXTENSIONS.images.extensions,
        showFullUrl: true,
      },
    ],
  }) satisfies FormElement<WithPictures>;

/** Uploads pictures into a folder, whose addresses are then used in a text; `label` is the key of a picture's caption. */
export const picturesForText = (path: string, label: string) => ({
  element: element(path, label),
  start: { post_images: [{ image: '' }] },
});
