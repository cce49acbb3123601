import { fileExtension } from './fileNames';

/** Whether a file may be chosen where only some kinds are asked for. The extensions are those of `FILE_EXTENSIONS`. */
export const isAcceptedFile = (fileName: string, extensions: readonly string[]) =>
  extensions.includes(fileExtension(fileName));
