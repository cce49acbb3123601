import { fileExtension } from '~/core/files/fileNames';

interface NameWishes {
  /** the name that the record wants, with or without an ending */
  fixed?: string;
  convertToFormat?: string;
  /** what the file is called in place of its own name */
  called?: string;
}

const withoutExtension = (name: string) => (name.includes('.') ? name.slice(0, name.lastIndexOf('.')) : name);

/** What reads the same in every address: a "#" would end it for the page that shows a PDF. */
const plain = (name: string) =>
  name
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[\s.]/g, '_')
    .replace(/[^a-z0-9_-]/gi, '');

/**
 * The name under which a file is stored. One of the same name would be replaced, which another record may show: unless
 * the record fixes its name, the file gets one of its own.
 */
export function storedName(
  fileName: string,
  { fixed, convertToFormat, called = fileName }: NameWishes,
  now = Date.now(),
) {
  const written = fileName.slice(fileName.lastIndexOf('.') + 1);
  const extension = convertToFormat ?? (fileExtension(fileName) ? written : '');
  const base = fixed ? plain(withoutExtension(fixed)) : `${plain(withoutExtension(called))}_${now}`;
  return extension ? `${base}.${extension}` : base;
}

const CONVERTIBLE = ['ppt', 'pptx', 'doc', 'docx'];
export const isConvertible = (fileName: string) => CONVERTIBLE.includes(fileExtension(fileName));
