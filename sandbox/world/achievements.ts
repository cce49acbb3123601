/*
 * Decides which achievements a learner has reached, records them and hands out their rewards.
 * `unlockAchievements` tests each open achievement with the entry of `CRITERIA` that its settings
 * name, counting only environments that belong to the achievement and have the learner as a
 * member. The rows it adds to `user_achievements` are the shared state: they prevent a second
 * award, satisfy prerequisites of other achievements, and wait there until `takeNewAchievements`
 * reports them.
 */
import { sumBy } from 'es-toolkit';
import { type Environment, memberOf } from './environments';
import type { Instance } from './instance';
import { type Account, accountOf, type Person } from './people';
import { type Result, resultIn } from './results';

export interface Achievement {
  achievement_id: number;
  name: string;
  description: string;
  /** File name in the company's folder. */
  icon: string;
  user_notification: boolean;
  status: boolean;
  settings: {
    criteria_id: string;
    round_id: number | null;
    /**
     * Threshold for the criteria that count something. It may be text, so they convert it with
     * `Number` before comparing.
     */
    value: string | number | null;
    achievement_pre_requisite: { conditions: Condition[] } | null;
  };
  achievement_competition: { competition_id: number }[];
  /** Avatar items that the learner receives. */
  achievement_item_store: { items_avatar: Reward[] };
  user_achievements: Reached[];
  achievement_type_id: 'achievement';
  can_be_collective: boolean;
}

/**
 * A set of achievements that learners need for another one. If an achievement has several such sets, one
 * complete set is enough.
 */
export interface Condition {
  achievement_pre_requisite_id: number;
  achievement_pre_requisite_condition_details: { achievement_id: number }[];
}

export interface Reward {
  item_id: number;
  incluir_no_avatar: boolean;
}

interface Reached {
  user_id: number;
  registration_date: string;
  is_announced: boolean;
}

export const iconAddress = ({ customer_id }: Instance, { icon }: Achievement) =>
  `{origin}/files/${customer_id}/conquistas/${icon}`;

interface Learner {
  instance: Instance;
  person: Person;
  now: Date;
}

interface Standing extends Learner {
  account: Account;
  /** Environments of the achievement in which the learner takes part. */
  environments: Environment[];
  settings: Achievement['settings'];
}

/**
 * Adds up one field over the environments in `standing`, so 40 points in one and 70 in another
 * meet a threshold of 100.
 */
const total = (
  { instance, environments, person }: Standing,
  field: keyof Pick<Result, 'score' | 'performed'>,
) => sumBy(environments, (environment) => resultIn(instance, environment, person.user_id)[field]);

/**
 * Compares ids as text, so 7 and "7" count as the same achievement.
 */
const holds = ({ achievements }: Instance, { user_id }: Person, id: number | string) =>
  achievements.some(
    ({ achievement_id, user_achievements }) =>
      String(achievement_id) === String(id) &&
      user_achievements.some((reached) => reached.user_id === user_id),
  );

/** Tests whether a learner meets a criterion, keyed by `criteria_id`. */
const CRITERIA: Record<string, (standing: Standing) => boolean> = {
  montagem_avatar: ({ account }) => Boolean(account.avatar?.items.length),
  primeira_compra_na_loja: ({ account, environments }) =>
    environments.some(({ record }) =>
      account.purchases.some(({ competition_id }) => competition_id === record.competition_id),
    ),
  // One single attempt has to meet all conditions; points from several attempts are not added up.
  rodada_finalizada_pontuacao_estipulada_adquirida: ({ instance, person, settings }) =>
    instance.attempts.some(
      (attempt) =>
        attempt.round_id === Number(settings.round_id) &&
        attempt.user_id === person.user_id &&
        attempt.ended_at !== null &&
        attempt.is_approved &&
        attempt.points >= Number(settings.value),
    ),
  total_acessos_sistema: ({ account, settings }) => account.sign_ins >= Number(settings.value),
  total_pontos_adquiridos: (standing) => total(standing, 'score') >= Number(standing.settings.value),
  total_rodadas_concluidas: (standing) => total(standing, 'performed') >= Number(standing.settings.value),
  // One complete set is enough, but within a set each achievement is required. The length check
  // matters because `every` is true for an empty array, so an empty set would otherwise unlock the
  // achievement.
  conquista_desbloqueada: ({ instance, person, settings }) =>
    (settings.achievement_pre_requisite?.conditions ?? [])
      .map((condition) => condition.achievement_pre_requisite_condition_details)
      .some(
        (details) =>
          details.length > 0 &&
          details.every(({ achievement_id }) => holds(instance, person, achievement_id)),
      ),
};

/**
 * Gives a learner all achievements reached by now, with their rewards. Repeats, because an achievement may
 * unlock others.
 */
export function unlockAchievements(learner: Learner) {
  const { instance, person, now } = learner;
  const account = accountOf(instance, person);
  // The whole list is tested before any row is added, so an achievement that depends on another
  // one from this pass is found in the next pass.
  const reached = instance.achievements.filter((achievement) => {
    const { status, achievement_competition, settings, user_achievements } = achievement;
    // Skipping achievements already held also makes the recursion end, since each further pass has
    // fewer left to reach.
    if (!status || user_achievements.some(({ user_id }) => user_id === person.user_id)) return false;
    const environments = instance.environments.filter(
      (environment) =>
        achievement_competition.some(
          ({ competition_id }) => Number(competition_id) === environment.record.competition_id,
        ) && memberOf(environment, person),
    );
    // Without a shared environment nothing is reached, whatever the criterion. An unknown
    // `criteria_id` gives undefined, which `filter` treats as not reached.
    return (
      environments.length > 0 &&
      CRITERIA[settings.criteria_id]?.({ ...learner, account, environments, settings })
    );
  });
  for (const { user_achievements, achievement_item_store } of reached) {
    user_achievements.push({
      user_id: person.user_id,
      registration_date: now.toISOString(),
      is_announced: false,
    });
    account.owned_items.push(...achievement_item_store.items_avatar.map(({ item_id }) => item_id));
  }
  // If B requires A, the first pass adds A, the second adds B, and the third finds nothing and
  // stops.
  if (reached.length > 0) unlockAchievements(learner);
}

/** Returns the achievements that the learner has not been told about, and marks them as announced. */
export function takeNewAchievements({ achievements }: Instance, { user_id }: Person): Achievement[] {
  // The filter also changes the rows it finds, so a second call returns an empty list until
  // something new is unlocked.
  return achievements.filter(({ user_achievements }) => {
    const held = user_achievements.find((row) => row.user_id === user_id && !row.is_announced);
    if (held) held.is_announced = true;
    return held !== undefined;
  });
}
