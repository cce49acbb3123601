/** Pauses between tries, in milliseconds. The last one applies to all further tries. */
const PAUSES_MS = [2_000, 5_000, 15_000, 60_000];

/** Runs a function after a pause that grows with the number of tries, or as soon as the network is back. */
export function afterPause(tries: number, run: () => void) {
  const pause = new AbortController();
  const end = () => {
    if (pause.signal.aborted) return;
    pause.abort();
    run();
  };
  setTimeout(end, PAUSES_MS[Math.min(tries, PAUSES_MS.length - 1)]);
  window.addEventListener('online', end, { signal: pause.signal });
}
