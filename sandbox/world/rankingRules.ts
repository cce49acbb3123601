import { addDays } from 'date-fns';
import { memoize, sumBy } from 'es-toolkit';
import type { RankingScope } from './environmentRanking';
import type { Environment } from './environments';
import type { Instance } from './instance';
import type { Person } from './people';
import { bestTriesIn } from './results';
import type { Round } from './rounds';
import { enabledValue } from './settings';

/**
 * Returns a function that decides between people with equal scores by the environment's criterion: the least
 * time for the answers, or the earliest last answer. If activities are marked for it, only these decide.
 */
export function tiebreakerIn(instance: Instance, environment: Environment, modules: Round[], until: Date) {
  const { use_tiebreaker_criteria_group_ranking: isUsed, tiebreaker_criteria_group_ranking: criterion } =
    environment.record;
  if (!isUsed || criterion === 'none') return () => 0;
  const triesOf = bestTriesIn(instance, environment, modules, until);
  const marked = modules
    .flatMap(({ activities }) => activities)
    .filter(({ allow_tiebreaker }) => allow_tiebreaker)
    .map(({ activity_id }) => activity_id);
  return memoize(({ user_id }: Person): number => {
    const answers = triesOf(user_id).flatMap((attempt) =>
      attempt.answers
        .filter(({ activity_id }) => !marked.length || marked.includes(activity_id))
        .map(({ activity_id, answered_at }) => ({ answered_at, seconds: attempt.seconds[activity_id] ?? 0 })),
    );
    if (!answers.length) return Number.MAX_SAFE_INTEGER;
    return criterion === 'lowest_response_time'
      ? sumBy(answers, ({ seconds }) => seconds)
      : Math.max(...answers.map(({ answered_at }) => Date.parse(answered_at)));
  });
}

const PERSONALIZED = 'consider_new_player_score_in_personalized_ranking';
const NEWCOMERS = {
  group: 'consider_new_player_score_in_group_ranking',
  user: 'consider_new_player_score_in_individual_ranking',
};

/**
 * Whether a person has been registered for the number of days after which the ranking includes new people.
 */
export function isEstablished({ environment, kind, custom, now }: RankingScope) {
  const days = Number(enabledValue(environment.settings, custom ? PERSONALIZED : NEWCOMERS[kind]));
  return ({ registration_date }: Person) => !days || addDays(registration_date, days) <= now;
}
