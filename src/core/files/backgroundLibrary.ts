/** A picture of the file store that every company may use. */
export interface LibraryFile {
  path: string;
  filename: string;
}

const numbered = (path: string, count: number, nameOf: (number: string) => string): LibraryFile[] =>
  Array.from({ length: count }, (_, index) => ({
    path,
    filename: nameOf(String(index + 1).padStart(2, '0')),
  }));

export const getTrackBackgroundLibraryFiles = () =>
  numbered('_system/tracks', 6, (number) => `track-background-${number}.jpg`);

export const getCertificateBackgroundLibraryFiles = () =>
  numbered('_base/certificados', 5, (number) => `certificate${number}.jpg`);

/** Pictures for the cards of modules. */
export const getRoundThumbnailLibraryFiles = () =>
  numbered('_base/thumbnails', 10, (number) => `thumbnail${number}.png`);
