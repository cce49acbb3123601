let coming = 0;
let lastArrival = 0;

/** Waits for a file of the application, and counts the file as loading until then. */
export async function untilArrived<File>(file: Promise<File>): Promise<File> {
  coming += 1;
  try {
    return await file;
  } finally {
    coming -= 1;
    lastArrival = performance.now();
  }
}

/** Whether no file has been loading for `restMs` milliseconds. */
export const hasAllFiles = (restMs: number) => coming === 0 && performance.now() - lastArrival >= restMs;
