import { appConfig } from '../config';

type OnReceived = (share: number) => void;

/** The same answer, telling which part of it has arrived, where it says how long it is. */
function watched(response: Response, onReceived: OnReceived): Response {
  const length = Number(response.headers.get('content-length'));
  if (!response.body || !length) return response;
  let received = 0;
  const counter = new TransformStream<Uint8Array, Uint8Array>({
    transform(part, stream) {
      received += part.length;
      // What was packed for the way is longer than it said.
      onReceived(Math.min(received / length, 1));
      stream.enqueue(part);
    },
  });
  return new Response(response.body.pipeThrough(counter), response);
}

/** The body of an answer as a file. An error page is no file: it fails instead. */
async function fetchFile(address: string, request?: RequestInit, onReceived?: OnReceived): Promise<Blob> {
  const response = await fetch(address, request);
  if (!response.ok) throw new Error(`Status Code: ${response.status} - ${response.statusText}`);
  return (onReceived ? watched(response, onReceived) : response).blob();
}

/** A public file. */
export const fetchBlob = (address: string) => fetchFile(address);

/** A file of the file store, which does not let pages of other sites read it, by way of the API. */
export const fetchFileViaProxy = (address: string, request?: RequestInit, onReceived?: OnReceived) => {
  const { BASE_API_URL } = appConfig().application;
  const proxy = `${BASE_API_URL}/filemanagerurl/geturl?url=${encodeURIComponent(address)}`;
  return fetchFile(proxy, request, onReceived);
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
