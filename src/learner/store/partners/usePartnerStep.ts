import { useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { selectUser } from '~/core/user/user';
import type { PartnerData } from './partners';

/**
 * Number of the step in a partner's dialog. Step 1 asks for missing data, and is skipped if there is none.
 */
export function usePartnerStep(asks: (keyof PartnerData)[]) {
  const user = useAppSelector((state) => selectUser(state));
  const [step, goStep] = useState<number>();
  const isComplete = asks.every((field) => user[field]);
  return { isKnown: user.userId !== undefined, step: step ?? (isComplete ? 2 : 1), goStep };
}
