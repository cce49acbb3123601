const withoutQuery = (address: string) => address.split('?')[0] ?? '';

export const fileNameOf = (address: string) => withoutQuery(address).split('/').pop() ?? '';

/** A file name for people to read. */
export function readableFileName(address: string): string {
  const name = fileNameOf(address);
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
}

const EXTENSION = /\.([a-z0-9]+)(#.*)?$/i;

/** The extension in lower case, without the dot; empty if there is none. */
export const fileExtension = (address: string) =>
  EXTENSION.exec(fileNameOf(address))?.[1]?.toLowerCase() ?? '';

const IMAGE_EXTENSIONS = ['avif', 'bmp', 'gif', 'ico', 'jpeg', 'jpg', 'png', 'svg', 'webp'];

export const isImageFile = (address: string) => IMAGE_EXTENSIONS.includes(fileExtension(address));

/** Removes the extension, for players that try several formats. */
export const stripFileExtension = (address: string) => withoutQuery(address).replace(/\.[a-z0-9]+$/i, '');

/** Creates a unique file name from the current time and the given parts. */
export const uniqueFileName = (prefix?: string, suffix?: string) =>
  [prefix, suffix, Date.now()].filter(Boolean).join('_');
