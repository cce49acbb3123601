import { fileExtension } from './fileNames';

/** Whether a file's extension is allowed. For lists of extensions, see `FILE_EXTENSIONS`. */
export const isAcceptedFile = (fileName: string, extensions: readonly string[]) =>
  extensions.includes(fileExtension(fileName));
