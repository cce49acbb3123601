/*
 * Returns a message key when star1 is above 100, so 100 itself still passes.
 */
import type { RoundValues } from './roundValues';

export const checkShare = ({ star1 }: RoundValues) =>
  Number(star1) > 100 ? 'vyx.admin.CompetitionFormV2.ValueOverOneHundred' : undefined;
