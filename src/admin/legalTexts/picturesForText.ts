import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import type { FormElement } from '../kit/form/elements';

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

/**
 * Form fields that upload pictures, whose addresses can then be used in a text. `label` is a translation key.
 */
export const picturesForText = (path: string, label: string) => ({
  element: element(path, label),
  start: { post_images: [{ image: '' }] },
});
