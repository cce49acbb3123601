import { isAcceptedFile } from '~/core/files/acceptedFiles';
import { fileExtension } from '~/core/files/fileNames';
import type { InstanceSetting } from '~/core/settings';

/** What a company lets its people upload, in megabytes; null without a limit. */
export interface SizeLimits {
  image: number | null;
  file: number | null;
}

export const limitOf = (setting: InstanceSetting | null) =>
  setting?.enabled && Number(setting.value) > 0 ? Number(setting.value) : null;

const MEGABYTE = 1024 * 1024;

/** The limit that a file is over, if any. */
export function exceededLimit(file: Blob, limits: SizeLimits): number | null {
  const limit = file.type.startsWith('image/') ? limits.image : limits.file;
  const size = Math.round((file.size / MEGABYTE) * 100) / 100;
  return limit !== null && size > limit ? limit : null;
}

export const isAccepted = (fileName: string, extensions?: readonly string[]) =>
  !extensions?.length || isAcceptedFile(fileName, extensions);

interface NameWishes {
  /** the name that the record wants, with or without an ending */
  fixed?: string;
  convertToFormat?: string;
}

const withoutExtension = (name: string) => (name.includes('.') ? name.slice(0, name.lastIndexOf('.')) : name);

const plain = (name: string) =>
  name
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/[\s.]/g, '_')
    .replace(/[^a-z0-9#_-]/gi, '');

/**
 * The name under which a file is stored. One of the same name would be replaced, which another record may show: unless
 * the record fixes its name, the file gets one of its own.
 */
export function storedName(fileName: string, { fixed, convertToFormat }: NameWishes, now = Date.now()) {
  const written = fileName.slice(fileName.lastIndexOf('.') + 1);
  const extension = convertToFormat ?? (fileExtension(fileName) ? written : '');
  const base = fixed ? plain(withoutExtension(fixed)) : `${plain(withoutExtension(fileName))}_${now}`;
  return extension ? `${base}.${extension}` : base;
}

const CONVERTIBLE = ['ppt', 'pptx', 'doc', 'docx'];
export const isConvertible = (fileName: string) => CONVERTIBLE.includes(fileExtension(fileName));
