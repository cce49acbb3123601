/*
 * Builds the form elements through which a settings editor shows the company's pictures. A fixed
 * table describes each picture, and `pictureElement` merges one entry with the caller's texts,
 * wraps the result in a component and attaches the position in the editor.
 */
import { FILE_EXTENSIONS } from '~/data/fileExtensions';
import { CompanyPicture, type CompanyPictureProps } from './CompanyPicture';
import type { Place, PlacedElement } from './placed';

const { images, imagesWithGif, imagesWithIco } = FILE_EXTENSIONS;

/**
 * The zero in the template is fixed, so the numbers give 01 to 06; a number of two digits would
 * give 010.
 */
const BACKGROUNDS = [1, 2, 3, 4, 5, 6].map((number) => ({
  path: '_system/instances',
  filename: `instance-login-background-0${number}.jpg`,
}));

type PictureRow = Omit<CompanyPictureProps, 'label' | 'help'>;

/**
 * The company's pictures. The names of their files have a fixed beginning, so that administrators recognise
 * them among other files.
 */
const PICTURES = {
  backgroundInstance: {
    picture: 'backgroundInstance',
    stored: 'backgroundLogin',
    called: 'BG',
    extensions: images.extensions,
    convertToFormat: 'jpg',
    templateLibraryFiles: BACKGROUNDS,
    customClass: 'Help--bottom InstanceFormV2__MediaLibrary',
  },
  logoInstance: {
    picture: 'logoInstance',
    stored: 'name',
    called: 'game_login_initLogo',
    extensions: imagesWithGif.extensions,
    convertToFormat: 'png',
  },
  profileLogo: {
    picture: 'profileLogo',
    stored: 'profileLogo',
    called: 'game_initLogo',
    extensions: imagesWithGif.extensions,
    convertToFormat: 'png',
    customClass: 'CompanyPicture--inHeader',
  },
  faviconInstance: {
    picture: 'faviconInstance',
    stored: 'faviconInstance',
    called: 'favicon_instance',
    extensions: imagesWithIco.extensions,
    convertToFormat: 'png',
    customClass: 'InstanceFormV2__FaviconInstance',
  },
} satisfies Record<string, PictureRow>;

type PictureName = keyof typeof PICTURES;

export function pictureElement(
  name: PictureName,
  place: Place,
  own: Pick<CompanyPictureProps, 'label' | 'help'> & Partial<CompanyPictureProps>,
): PlacedElement {
  // The tab belongs to the element itself, while group and position stay on the wrapper that
  // `arrange` sorts by.
  const { tab, ...at } = place;
  // Later spreads win, so a caller can override the table's entry for a single use.
  const props: CompanyPictureProps = { name, ...PICTURES[name], ...own };
  // Each call makes a new component type. Calling this during a render would make React remount
  // the picture and lose its state.
  const component = () => <CompanyPicture {...props} />;
  return { ...at, element: { tab, component } };
}
