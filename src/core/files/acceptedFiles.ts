/*
 * Checks a file name's lower-cased extension against a list, whose entries must be lower case too.
 */
import { fileExtension } from './fileNames';

export const isAcceptedFile = (fileName: string, extensions: readonly string[]) =>
  extensions.includes(fileExtension(fileName));
