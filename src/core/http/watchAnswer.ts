/** The same answer, which tells the length of each part of it that arrives. */
export function watchAnswer(answer: Response, onPart: (length: number) => void): Response {
  if (!answer.body) return answer;
  const watching = new TransformStream<Uint8Array<ArrayBuffer>, Uint8Array<ArrayBuffer>>({
    transform(part, stream) {
      onPart(part.length);
      stream.enqueue(part);
    },
  });
  return new Response(answer.body.pipeThrough(watching), answer);
}
