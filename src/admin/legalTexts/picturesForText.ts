import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import type { FormElement } from '../form/elements';

interface WithPictures {
  post_images: { image: string }[];
}

const element: FormElement<WithPictures> = {
  name: 'post_images',
  label: 'vyx.admin.TextPictures.Label',
  fieldArray: [
    {
      type: 'InputMediaLibrary',
      name: 'image',
      label: 'vyx.admin.TextPictures.Picture',
      help: 'vyx.admin.TextPictures.Help',
      path: 'custom',
      extensions: FILE_EXTENSIONS.images.extensions,
      showFullUrl: true,
    },
  ],
};

/** Pictures that somebody uploads to put them into a text by their addresses; the record itself has none. */
export const picturesForText = { element, start: { post_images: [{ image: '' }] } };
