import { sumBy } from 'es-toolkit';
import { type Attempt, everyAttemptAt, type Play } from './attempts';
import { accountOf } from './people';
import { follows } from './rounds';
import { isEnabled } from './settings';

/** Coins earned by attempts at a module: a share of the best attempt's points, and a bonus for passing. */
function coinsFor({ environment, round }: Play, tries: readonly Attempt[]): number {
  const { record, settings } = environment;
  const points = Math.max(0, ...tries.filter(({ ended_at }) => ended_at).map((attempt) => attempt.points));
  // In modules for thanking colleagues, learners earn coins for each message (see `writing.ts`), so their
  // points there earn none.
  const isShared = isEnabled(settings, 'enable_coins') && !round.acknowledgement_criteria;
  const share = isShared ? Number(record.percentage_coins ?? 100) / 100 : 0;
  const passes = new Set(tries.filter((one) => one.is_approved).map(({ renewal_id }) => renewal_id)).size;
  const bonus = follows(round, 'enable_coin_bonus') ? Number(round.number_of_coins) : 0;
  return Math.floor(points * share) + passes * bonus;
}

/**
 * Pays the coins that a learner has earned at a module and not received yet. Paid coins are never taken back,
 * even if points are.
 */
export function payCoins(play: Play, attempt: Attempt) {
  const { instance, round } = play;
  const deleted = instance.deleted_attempts.filter(
    ({ round_id, user_id }) => round_id === round.round_id && user_id === attempt.user_id,
  );
  const tries = [...deleted, ...everyAttemptAt(instance, round, attempt.user_id)];
  const owed = coinsFor(play, tries) - sumBy(tries, ({ coins = 0 }) => coins);
  if (owed <= 0) return;
  attempt.coins = (attempt.coins ?? 0) + owed;
  accountOf(play.instance, attempt).coins += owed;
}
