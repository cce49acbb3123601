let coming = 0;
let lastArrival = 0;

/** Counts a file among those that the page waits for. */
export async function untilArrived<File>(file: Promise<File>): Promise<File> {
  coming += 1;
  try {
    return await file;
  } finally {
    coming -= 1;
    lastArrival = performance.now();
  }
}

/** Whether no file of the page has been on its way for so many milliseconds. */
export const hasAllFiles = (restMs: number) => coming === 0 && performance.now() - lastArrival >= restMs;
