/** These say that there is no content. Browsers give some of them a body all the same, and refuse to make one. */
const WITHOUT_BODY = [204, 205, 304];

/** The same answer, which tells whenever more of it arrives, and which share that makes if it says how long it is. */
export function watchAnswer(answer: Response, onReceived: (share: number) => void): Response {
  if (!answer.body || WITHOUT_BODY.includes(answer.status)) return answer;
  const length = Number(answer.headers.get('content-length'));
  let received = 0;
  const watching = new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(part, stream) {
      received += part.length;
      // What was packed for the way is longer than it said.
      onReceived(length && Math.min(received / length, 1));
      stream.enqueue(part);
    },
  });
  return new Response(answer.body.pipeThrough(watching), answer);
}
