import { useState } from 'react';
import { useAppSelector } from '~/core/store/store';
import { selectUser } from '~/core/user/user';
import type { PartnerData } from './partners';

/** The step of a partner's dialog: the first one asks for what the learner's record lacks. */
export function usePartnerStep(asks: (keyof PartnerData)[]) {
  const user = useAppSelector((state) => selectUser(state));
  const [step, goStep] = useState<number>();
  const isComplete = asks.every((field) => user[field]);
  return { isKnown: user.userId !== undefined, step: step ?? (isComplete ? 2 : 1), goStep };
}
