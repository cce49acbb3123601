import { nothingFound } from '../kit/refusal';
import type { Environment, Member } from './environments';
import type { Instance } from './instance';
import type { Person } from './people';
import { isEnabled } from './settings';
import { roundsOf } from './tracks';

export function findEnvironment({ environments }: Instance, id: string | number): Environment {
  const environment = environments.find(({ record }) => String(record.competition_id) === String(id));
  if (!environment) throw nothingFound();
  return environment;
}

export const memberOf = ({ members }: Environment, { user_id }: Person) =>
  members.find((member) => member.user_id === user_id);

/** Place in the ranking: learners by points; -1 for whoever does not compete. */
function positionOf({ members }: Environment, member: Member): number {
  if (member.competition_profile !== 'jogador') return -1;
  return members.filter((m) => m.competition_profile === 'jogador' && m.score > member.score).length + 1;
}

/** What a person sees of their own progress in an environment. */
export function standingIn(environment: Environment, person: Person) {
  const member = memberOf(environment, person);
  if (!member) throw nothingFound();
  const { record, settings, background_url } = environment;
  const total_rounds = roundsOf(environment).length;
  const done = member.total_attempts_performed + member.total_attempts_reproved;
  return {
    competition_id: record.competition_id,
    name: record.name,
    description: record.description,
    thumb: record.thumb,
    logo_url: record.thumb,
    background_url,
    group_name: person.groups[0]?.description ?? '',
    competition_profile: member.competition_profile,
    initial_competition: member.is_initial,
    is_first_access: member.is_first_access,
    show_help: isEnabled(settings, 'show_help'),
    position: positionOf(environment, member),
    score: member.score,
    max_score: total_rounds * 100,
    percent_of_competition: Math.round((100 * Math.min(done, total_rounds)) / (total_rounds || 1)),
    total_rounds,
    total_attempts_performed: member.total_attempts_performed,
    total_attempts_reproved: member.total_attempts_reproved,
    enable_user_ranking_position: isEnabled(settings, 'enable_user_ranking_position'),
    enable_user_points: isEnabled(settings, 'enable_user_points'),
    enable_user_ranking: isEnabled(settings, 'enable_user_ranking'),
    enable_viewing_my_profile_in_environment: isEnabled(settings, 'enable_my_profile_view'),
  };
}

/** The running environments that a person takes part in. */
export const standingsOf = ({ environments }: Instance, person: Person) =>
  environments
    .filter((environment) => environment.record.status && memberOf(environment, person))
    .map((environment) => standingIn(environment, person));
