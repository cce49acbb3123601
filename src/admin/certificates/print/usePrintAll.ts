import { useEffect, useRef, useState } from 'react';
import { logFailure } from '~/core/log';
import { tellFailure } from '~/core/requests/failureMessages';
import { type AppThunk, useAppDispatch } from '~/core/store/store';
import type { Completer } from './completers';
import { type Missing, printAll } from './printCertificates';

/** The number of certificates read so far, and in total. The total is missing until all people are found. */
export interface PrintProgress {
  read: number;
  count?: number;
}

/** Prints the certificates of everybody in a list, one run at a time. Leaving the screen cancels the run. */
export function usePrintAll(trackId: string | undefined) {
  const dispatch = useAppDispatch();
  const [progress, setProgress] = useState<PrintProgress>();
  const [missing, setMissing] = useState<Missing & { trackId?: string }>();
  const running = useRef<AbortController>(undefined);
  useEffect(() => () => running.current?.abort(), []);

  function end() {
    running.current = undefined;
    setProgress(undefined);
  }
  async function start(findPeople: AppThunk<Promise<Completer[]>>) {
    if (running.current) return;
    const own = new AbortController();
    const { signal } = own;
    running.current = own;
    setMissing(undefined);
    setProgress({ read: 0 });
    try {
      const people = await dispatch(findPeople);
      signal.throwIfAborted();
      const tell = (read: number) => setProgress({ read, count: people.length });
      tell(0);
      setMissing({ ...(await dispatch(printAll(people, { signal, onRead: tell }))), trackId });
    } catch (error) {
      if (signal.aborted) return;
      logFailure(error);
      dispatch(tellFailure(error, 'vyx.admin.CertificatePrint.DownloadFailed'));
    }
    if (running.current === own) end();
  }
  function cancel() {
    running.current?.abort();
    end();
  }
  return { progress, missing: missing?.trackId === trackId ? missing : undefined, start, cancel };
}
