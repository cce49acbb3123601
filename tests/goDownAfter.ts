import { onTestFinished, vi } from 'vitest';

/**
 * Loses the response to the next request to `path` whose body contains `text`, and all later connections.
 * `mockRestore` ends this.
 */
export function goDownAfter(path: string, text = '') {
  const { fetch } = globalThis;
  let isDown = false;
  const network = vi.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const request = input as Request;
    const body = request.method === 'GET' ? undefined : await request.clone().text();
    const answer = isDown ? undefined : await fetch(input, init);
    isDown ||= body?.includes(text) === true && request.url.includes(path);
    if (!answer || isDown) throw new TypeError('Failed to fetch');
    return answer;
  });
  onTestFinished(() => network.mockRestore());
  return network;
}
