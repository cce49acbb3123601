import { vi } from 'vitest';

/** Loses the answer to the next request to an address, and every connection after it, until it is restored. */
export function goDownAfter(path: string) {
  const { fetch } = globalThis;
  let isDown = false;
  return vi.spyOn(globalThis, 'fetch').mockImplementation(async (input, init) => {
    const answer = isDown ? undefined : await fetch(input, init);
    const { method, url } = input as Request;
    isDown ||= method !== 'GET' && url.includes(path);
    if (!answer || isDown) throw new TypeError('Failed to fetch');
    return answer;
  });
}
