/** Sends a body through `XMLHttpRequest`, because `fetch` does not report upload progress. */
export const sendLargeBody = (
  { method, url, headers, signal }: Request,
  body: FormData | Blob | string,
  onSent: (share: number) => void,
) =>
  new Promise<Response>((resolve, reject) => {
    const sending = new XMLHttpRequest();
    sending.open(method, url);
    sending.responseType = 'arraybuffer';
    for (const [name, value] of headers) sending.setRequestHeader(name, value);
    sending.upload.onprogress = ({ loaded, total }) => onSent(total && loaded / total);
    sending.onload = () => {
      const { status, statusText, response } = sending;
      const type = sending.getResponseHeader('content-type') ?? '';
      // `Response` throws for a status such as 204 if the body is an empty buffer instead of null.
      const body = response.byteLength ? response : null;
      resolve(new Response(body, { status, statusText, headers: { 'content-type': type } }));
    };
    sending.onerror = () => reject(new TypeError('The request got no response.'));
    signal.addEventListener('abort', () => sending.abort());
    sending.send(body);
  });
