import { appConfig } from '../config';

/** The body of an answer as a file. An error page is no file: it fails instead. */
async function fetchFile(address: string, request?: RequestInit): Promise<Blob> {
  const response = await fetch(address, request);
  if (!response.ok) throw new Error(`Status Code: ${response.status} - ${response.statusText}`);
  return response.blob();
}

/** A public file. */
export const fetchBlob = (address: string) => fetchFile(address);

/** A file of the file store, which does not let pages of other sites read it, by way of the API. */
export const fetchFileViaProxy = (address: string) => {
  const { BASE_API_URL } = appConfig().application;
  return fetchFile(`${BASE_API_URL}/filemanagerurl/geturl?url=${encodeURIComponent(address)}`);
};

interface ZippedFile {
  userName: string;
  fileUrl: string;
  /** the file's name as it was uploaded */
  originName: string;
}

/** Uploaded files of many people in one ZIP file. */
export const fetchZipOfFiles = (files: ZippedFile[]) =>
  fetchFile(`${appConfig().application.BASE_API_URL}/filemanagerurl/getzipfiles`, {
    method: 'POST',
    headers: { 'Content-type': 'application/json' },
    body: JSON.stringify(files),
  });
