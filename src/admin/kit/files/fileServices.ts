/*
 * Sends files to two optional services, one that compresses media and one that makes PDFs, whose
 * addresses come from the app's configuration. They differ on failure: compression falls back to
 * the original file, while conversion rejects and leaves the error to its caller.
 */
import { appConfig } from '~/core/config';
import { fileExtension } from '~/core/files/fileNames';
import { apiRequest } from '~/core/http/httpClients';
import type { AppThunk } from '~/core/store/store';

const fileForm = (name: string, file: File) => {
  const data = new FormData();
  data.set(name, file, file.name);
  return data;
};

/** Compresses a picture or an audio file. Returns the original if that is not possible. */
export const compressFile =
  (file: File): AppThunk<Promise<File>> =>
  async (_, getState) => {
    const address = appConfig().fileServices?.compressionAddress;
    // A file of unknown type has an empty `type`, so it is returned unchanged too.
    if (!address || !/^(image|audio)\//.test(file.type)) return file;
    try {
      const request = {
        url: `${address}/compressFiles`,
        method: 'post',
        data: fileForm('file', file),
        responseType: 'blob',
      } as const;
      const { data } = await apiRequest<Blob>(request, getState);
      return new File([data], file.name, { type: file.type });
    } catch (error) {
      console.error('The file could not be compressed.', error);
      return file;
    }
  };

/**
 * Ask this before `convertFileToPdf`, which builds its URL without checking the address.
 */
export const canConvertToPdf = () => Boolean(appConfig().fileServices?.pdfConversionAddress);

/**
 * Converts a presentation or a text to PDF. The request goes through our back end, because the conversion
 * service needs a secret.
 */
export const convertFileToPdf =
  (file: File, onProgress: (share: number) => void): AppThunk<Promise<File>> =>
  async (_, getState) => {
    const address = appConfig().fileServices?.pdfConversionAddress;
    const { data } = await apiRequest<{ Files: { FileName: string; FileData: string }[] }>(
      {
        url: `${address}/${fileExtension(file.name)}/to/pdf`,
        method: 'post',
        data: fileForm('File', file),
        onUploadProgress: onProgress,
      },
      getState,
    );
    const [converted] = data.Files;
    if (!converted) throw new Error('The conversion gave no file.');
    // `atob` gives one character per byte. The codes are copied into bytes because a `File` made
    // from the string would store each code above 127 as two bytes.
    const bytes = Uint8Array.from(atob(converted.FileData), (letter) => letter.charCodeAt(0));
    return new File([bytes], converted.FileName, { type: 'application/pdf' });
  };
