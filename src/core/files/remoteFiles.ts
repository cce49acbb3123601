import { appConfig } from '../config';
import { apiRequest, PATIENCE_MS, type RequestConfig } from '../http/httpClients';
import { sendRequest } from '../http/sendRequest';
import type { AppThunk } from '../store/store';

type FileRequest = Pick<RequestConfig, 'signal' | 'onDownloadProgress'>;

/** Downloads a public file. Rejects if the server sends an error. */
export const fetchBlob = async (address: string, request?: FileRequest): Promise<Blob> =>
  (await sendRequest(address, { url: address, responseType: 'blob', ...request })).data as Blob;

/**
 * Downloads a file from the file store through the API, because browsers do not let pages read the store
 * directly.
 */
export const fetchFileViaProxy = (address: string, request?: FileRequest) => {
  const { BASE_API_URL } = appConfig().application;
  return fetchBlob(`${BASE_API_URL}/filemanagerurl/geturl?url=${encodeURIComponent(address)}`, request);
};

interface ZippedFile {
  userName: string;
  fileUrl: string;
  /** file name at the time of the upload */
  originName: string;
}

/** Downloads uploaded files of many people as one ZIP file. */
export const fetchZipOfFiles =
  (files: ZippedFile[]): AppThunk<Promise<Blob>> =>
  async (_, getState) => {
    const url = '/filemanagerurl/getzipfiles';
    // The service responds only after it has collected all files.
    const timeout = 10 * PATIENCE_MS;
    const request = {
      url,
      method: 'post',
      data: files,
      responseType: 'blob',
      timeout,
      writes: false,
    } as const;
    return (await apiRequest<Blob>(request, getState)).data;
  };
