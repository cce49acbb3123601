const withoutQuery = (address: string) => address.split('?')[0] ?? '';

/** The last part of a path. */
export const fileNameOf = (address: string) => withoutQuery(address).split('/').pop() ?? '';

/** The same for people to read. */
export function readableFileName(address: string): string {
  const name = fileNameOf(address);
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

const EXTENSION = /\.([a-z0-9]+)(#.*)?$/i;

/** In lower case and without its point; empty when there is none. */
export const fileExtension = (address: string) =>
  EXTENSION.exec(fileNameOf(address))?.[1]?.toLowerCase() ?? '';

const IMAGE_EXTENSIONS = ['avif', 'bmp', 'gif', 'ico', 'jpeg', 'jpg', 'png', 'svg', 'webp'];

export const isImageFile = (address: string) => IMAGE_EXTENSIONS.includes(fileExtension(address));

/** The address up to the extension, for players that try several. */
export const stripFileExtension = (address: string) => withoutQuery(address).replace(/\.[a-z0-9]+$/i, '');

/** A name that no other file has; the parts that are given come first. */
export const uniqueFileName = (prefix?: string, suffix?: string) =>
  [prefix, suffix, Date.now()].filter(Boolean).join('_');
