/*
 * Validates the coin percentage, returning a translation key as the error.
 */
import type { EnvironmentValues } from './environments';

/**
 * Exactly 100 passes and 101 fails. Text that isn't a number passes too, since NaN is never
 * greater than 100.
 */
export const checkCoins = ({ percentage_coins: share }: EnvironmentValues) =>
  Number(share) > 100 ? 'vyx.admin.CompetitionFormV2.ValueOverOneHundred' : undefined;
