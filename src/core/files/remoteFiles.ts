import { appConfig } from '../config';
import { apiRequest, PATIENCE_MS, type RequestConfig } from '../http/httpClients';
import { sendRequest } from '../http/sendRequest';
import type { AppThunk } from '../store/store';

type FileRequest = Pick<RequestConfig, 'signal' | 'onDownloadProgress'>;

/** A public file. An error page is no file: it fails instead. */
export const fetchBlob = async (address: string, request?: FileRequest): Promise<Blob> =>
  (await sendRequest(address, { url: address, responseType: 'blob', ...request })).data as Blob;

/** A file of the file store, which does not let pages of other sites read it, by way of the API. */
export const fetchFileViaProxy = (address: string, request?: FileRequest) => {
  const { BASE_API_URL } = appConfig().application;
  return fetchBlob(`${BASE_API_URL}/filemanagerurl/geturl?url=${encodeURIComponent(address)}`, request);
};

interface ZippedFile {
  userName: string;
  fileUrl: string;
  /** the file's name as it was uploaded */
  originName: string;
}

/** Uploaded files of many people in one ZIP file. */
export const fetchZipOfFiles =
  (files: ZippedFile[]): AppThunk<Promise<Blob>> =>
  async (_, getState) => {
    const url = '/filemanagerurl/getzipfiles';
    // The service collects all files before its answer begins. The page stays usable meanwhile.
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
