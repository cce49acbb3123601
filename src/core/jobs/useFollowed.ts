import { useState } from 'react';
import { type Asked, useAnswer } from '../loads/useAnswer';
import type { AppThunk } from '../store/store';
import { useInterval } from '../time/useInterval';

interface Followed<Answer> extends Asked<Answer> {
  /** true if the last request has failed; show this as a state instead of a notice for each failure */
  isLost: boolean;
}

/**
 * Repeats a request at regular intervals, but never while one is running. Another `subject`, such as the next
 * job, starts anew.
 */
export function useFollowed<Answer>(
  question: AppThunk<Promise<Answer>> | undefined,
  subject: string,
  delay: number | null,
): Followed<Answer> {
  const asked = useAnswer(question, subject);
  const { status, askAgain } = asked;
  useInterval(() => status !== 'loading' && askAgain(), question ? delay : null);

  const [isLost, setIsLost] = useState(false);
  const hasFailed = status === 'loading' ? isLost : status === 'failed';
  if (hasFailed !== isLost) setIsLost(hasFailed);
  return { ...asked, isLost: hasFailed };
}
