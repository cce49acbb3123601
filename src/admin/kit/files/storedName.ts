import { fileExtension } from '~/core/files/fileNames';

interface NameWishes {
  /** fixed name for the stored file, such as "custom.css", with or without an extension */
  fixed?: string;
  convertToFormat?: string;
  /** text that replaces the file's own name */
  called?: string;
  /** true to keep the name, so that the file replaces an older one */
  keepsName?: boolean;
}

const withoutExtension = (name: string) => (name.includes('.') ? name.slice(0, name.lastIndexOf('.')) : name);

/**
 * Keeps only characters that are safe in every address. A "#", for example, would cut off the address of a
 * PDF.
 */
const plain = (name: string) =>
  name
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[\s.]/g, '_')
    .replace(/[^a-z0-9_-]/gi, '');

/**
 * The name for a stored file. It is unique by default, because an upload replaces any file of the same name.
 */
export function storedName(
  fileName: string,
  { fixed, convertToFormat, called = fileName, keepsName }: NameWishes,
  now = Date.now(),
) {
  const written = fileName.slice(fileName.lastIndexOf('.') + 1);
  const extension = convertToFormat ?? (fileExtension(fileName) ? written : '');
  const kept = plain(withoutExtension(fixed || called));
  // A name in Cyrillic, for example, has no characters that are safe in addresses, so the file is named after
  // the current time.
  const base = fixed || (keepsName && kept) ? kept : `${kept}_${now}`;
  return extension ? `${base}.${extension}` : base;
}

const CONVERTIBLE = ['ppt', 'pptx', 'doc', 'docx'];
export const isConvertible = (fileName: string) => CONVERTIBLE.includes(fileExtension(fileName));
