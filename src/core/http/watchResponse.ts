/** Statuses without content. Browsers may still provide a body for them, but `new Response` refuses one. */
const WITHOUT_BODY = [204, 205, 304];

/**
 * Copies a response and reports its progress: the share that has arrived, or 0 if the total length is
 * unknown.
 */
export function watchResponse(response: Response, onReceived: (share: number) => void): Response {
  if (!response.body || WITHOUT_BODY.includes(response.status)) return response;
  const length = Number(response.headers.get('content-length'));
  let received = 0;
  const watching = new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(part, stream) {
      received += part.length;
      // Compressed responses are longer than their `content-length`, so the share could exceed 1.
      onReceived(length && Math.min(received / length, 1));
      stream.enqueue(part);
    },
  });
  return new Response(response.body.pipeThrough(watching), response);
}
