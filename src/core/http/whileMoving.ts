/**
 * Runs a task until it ends, is aborted or makes no progress for too long. The task reports its progress, and
 * may change the time limit for its next step.
 */
export function whileMoving<Result>(
  patience: number,
  run: (signal: AbortSignal, moved: (next?: number) => void) => Promise<Result>,
  calledOff?: AbortSignal,
): Promise<Result> {
  const ending = new AbortController();
  const end = () => ending.abort();
  let timer: ReturnType<typeof setTimeout>;
  const moved = (next = patience) => {
    clearTimeout(timer);
    timer = setTimeout(end, next);
  };
  const ended = new Promise<never>((_, reject) => {
    ending.signal.addEventListener('abort', () => reject(ending.signal.reason));
  });

  moved();
  calledOff?.addEventListener('abort', end);
  if (calledOff?.aborted) end();
  return Promise.race([run(ending.signal, moved), ended]).finally(() => {
    clearTimeout(timer);
    calledOff?.removeEventListener('abort', end);
  });
}
