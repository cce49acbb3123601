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

/** Pictures that somebody uploads into a folder to put them into a text by their addresses. */
export const picturesForText = (path: string) => ({
  element: element(path),
  start: { post_images: [{ image: '' }] },
});
