import { useState } from 'react';
import { type Requested, useRequest } from '../requests/useRequest';
import type { AppThunk } from '../store/store';
import { useInterval } from '../time/useInterval';

interface Followed<Data> extends Requested<Data> {
  /** true if the last request has failed; show this as a state instead of a notice for each failure */
  isLost: boolean;
}

/**
 * Repeats a request at regular intervals, but never while one is running. Another `subject`, such as the next
 * job, starts anew.
 */
export function useFollowed<Data>(
  request: AppThunk<Promise<Data>> | undefined,
  subject: string,
  delay: number | null,
): Followed<Data> {
  const requested = useRequest(request, subject);
  const { status, loadAgain } = requested;
  useInterval(() => status !== 'loading' && loadAgain(), request ? delay : null);

  const [isLost, setIsLost] = useState(false);
  const hasFailed = status === 'loading' ? isLost : status === 'failed';
  if (hasFailed !== isLost) setIsLost(hasFailed);
  return { ...requested, isLost: hasFailed };
}
