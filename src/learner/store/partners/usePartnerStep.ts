import { useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { selectUser } from '~/core/user/user';
import type { PartnerData } from './partners';

/**
 * Tells which step of a partner's dialog is open. Step 1 asks for the personal data in `asks`, and is skipped
 * if the learner's record already has them.
 */
export function usePartnerStep(asks: (keyof PartnerData)[]) {
  const user = useAppSelector((state) => selectUser(state));
  const [step, goStep] = useState<number>();
  const isComplete = asks.every((field) => user[field]);
  return { isKnown: user.userId !== undefined, step: step ?? (isComplete ? 2 : 1), goStep };
}
