/** A picture of the file store that every company may use. */
export interface LibraryFile {
  path: string;
  filename: string;
}

const numbered = (path: string, count: number, nameOf: (number: string) => string): LibraryFile[] =>
  Array.from({ length: count }, (_, index) => ({ path, filename: nameOf(`0${index + 1}`) }));

export const getTrackBackgroundLibraryFiles = () =>
  numbered('_system/tracks', 6, (number) => `track-background-${number}.jpg`);

export const getCertificateBackgroundLibraryFiles = () =>
  numbered('_base/certificados', 5, (number) => `certificate${number}.jpg`);
