import { useState } from 'react';
import { type Asked, useAnswer } from '../loads/useAnswer';
import type { AppThunk } from '../store/store';
import { useInterval } from '../time/useInterval';

interface Followed<Answer> extends Asked<Answer> {
  /** the last try has failed: a state to show for as long as it lasts, in place of a notice for each try */
  isLost: boolean;
}

/**
 * Follows something that the platform does in its own time: asks anew every so many milliseconds, while there is a delay,
 * and never before the last answer is there. `subject` tells what is followed from the next thing.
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
