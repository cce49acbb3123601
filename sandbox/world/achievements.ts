import type { Attempt, Play } from './attempts';
import type { Instance } from './instance';
import { accountOf, type Person } from './people';
import { resultIn } from './results';

/** Something to be reached, with those who have reached it. */
export interface Achievement {
  achievement_id: number;
  name: string;
  description: string;
  /** address of its picture */
  icon: string;
  /** told with a notice when it is reached */
  user_notification: boolean;
  status: boolean;
  settings: { criteria_id: string; round_id: number | null; value: string };
  achievement_competition: { competition_id: number }[];
  /** items of the avatar that become theirs who reach it */
  item_ids: number[];
  user_achievements: { user_id: number; registration_date: string; is_announced: boolean }[];
}

/** What must hold after a module has ended, by criterion. */
const CRITERIA: Record<string, (play: Play, attempt: Attempt, settings: Achievement['settings']) => boolean> =
  {
    rodada_finalizada_pontuacao_estipulada_adquirida: (_, attempt, { round_id, value }) =>
      attempt.round_id === round_id && attempt.is_approved && attempt.points >= Number(value),
    total_pontos_adquiridos: ({ instance, environment, person }, _, { value }) =>
      resultIn(instance, environment, person.user_id).score >= Number(value),
    total_rodadas_concluidas: ({ instance, environment, person }, _, { value }) =>
      resultIn(instance, environment, person.user_id).performed >= Number(value),
  };

export function unlockAchievements(play: Play, attempt: Attempt) {
  const { instance, environment, person, now } = play;
  const { competition_id } = environment.record;
  for (const achievement of instance.achievements) {
    const { status, achievement_competition, settings, user_achievements, item_ids } = achievement;
    const isHere = achievement_competition.some((row) => row.competition_id === competition_id);
    const isHeld = user_achievements.some(({ user_id }) => user_id === person.user_id);
    if (!status || !isHere || isHeld || !CRITERIA[settings.criteria_id]?.(play, attempt, settings)) continue;
    user_achievements.push({
      user_id: person.user_id,
      registration_date: now.toISOString(),
      is_announced: false,
    });
    accountOf(instance, person).owned_items.push(...item_ids);
  }
}

/** What somebody has reached since they were last told; telling it once is enough. */
export function takeNewAchievements({ achievements }: Instance, { user_id }: Person): Achievement[] {
  return achievements.filter(({ user_achievements }) => {
    const held = user_achievements.find((row) => row.user_id === user_id && !row.is_announced);
    if (held) held.is_announced = true;
    return held !== undefined;
  });
}
