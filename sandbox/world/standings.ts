/*
 * Builds the summary of how a person is doing in an environment: score, ranking position, progress
 * and the switches for what to display. `standingsOf` picks the open environments to which the
 * person belongs, sorts them by their order and asks `standingIn` for each summary. It then
 * adjusts the profile for learners who are obliged to take part. Nothing is stored here; scores
 * and positions are worked out anew on each call.
 */
import { sortBy, sumBy } from 'es-toolkit';
import { nothingFound } from '../kit/refusal';
import { rankPeople } from './environmentRanking';
import { type Environment, isOpen, memberOf } from './environments';
import type { Instance } from './instance';
import type { Person } from './people';
import { ownRounds, progressIn, resultIn, roundsTaken } from './results';
import { isEnabled } from './settings';
import { OBLIGED } from './trackProfiles';

export function findEnvironment({ environments }: Instance, id: string | number): Environment {
  // Compares as text, so an id from an address matches a numeric one.
  const environment = environments.find(({ record }) => String(record.competition_id) === String(id));
  if (!environment) throw nothingFound();
  return environment;
}

/** Positions of an environment's learners in its individual ranking. Managers are left out. */
export function positionsIn(instance: Instance, environment: Environment, now: Date) {
  const rows = rankPeople({ kind: 'user', instance, environment, now, ids: [] });
  // People without a row in the ranking are missing from the map, so callers need a fallback.
  return new Map(rows.map(({ person, position }) => [person.user_id, position]));
}

/** A person's progress in an environment. */
export function standingIn(instance: Instance, environment: Environment, person: Person, now: Date) {
  const member = memberOf(environment, person);
  // People who aren't members are refused in the same way as an unknown environment. `standingsOf`
  // filters them out beforehand, so one foreign environment can't make the whole list fail.
  if (!member) throw nothingFound();
  const { record, settings } = environment;
  // These modules depend on the person and serve for the progress and `total_rounds`, whereas
  // `max_score` adds up the points of `ownRounds`, which doesn't take the person into account.
  const rounds = roundsTaken(environment, person.user_id);
  const { score, performed, reproved, spared } = resultIn(instance, environment, person.user_id);
  // A position of -1 means that the person has no place in the ranking. Modules from which the
  // person is exempted count as performed: 3 performed and 1 spared give 4.
  return {
    competition_id: record.competition_id,
    name: record.name,
    description: record.description,
    thumb: record.competition_thumbnail_url ?? '',
    logo_url: record.competition_logo_url ?? '',
    background_url: record.competition_background_url ?? '',
    group_name: person.groups[0]?.description ?? '',
    competition_profile: member.competition_profile,
    initial_competition: member.is_initial || record.initial_competition,
    is_first_access: member.is_first_access,
    show_help: isEnabled(settings, 'show_help'),
    position: positionsIn(instance, environment, now).get(person.user_id) ?? -1,
    score,
    max_score: sumBy(ownRounds(environment), ({ points }) => points),
    percent_of_competition: progressIn(instance, rounds, person.user_id),
    total_rounds: rounds.length,
    total_attempts_performed: performed + spared,
    total_attempts_reproved: reproved,
    enable_user_ranking_position: isEnabled(settings, 'enable_user_ranking_position'),
    enable_user_points: isEnabled(settings, 'enable_user_points'),
    enable_user_ranking: isEnabled(settings, 'enable_user_ranking'),
    enable_viewing_my_profile_in_environment: isEnabled(settings, 'enable_my_profile_view'),
  };
}

/**
 * A person's results in all open environments. `competition_profile` is "obrigatório" for learners who must
 * complete the environment.
 */
export const standingsOf = (instance: Instance, person: Person, now: Date) =>
  sortBy(instance.environments, [({ record }) => record.order])
    .filter((environment) => isOpen(environment) && memberOf(environment, person))
    .map((environment) => {
      // Ranks the environment's people again for each environment in the list, only to read one
      // position.
      const standing = standingIn(instance, environment, person, now);
      const { competition_profile: profile } = standing;
      const chosen = memberOf(environment, person)?.tracks ?? [];
      // Either the environment itself is mandatory or at least one of the person's tracks has the
      // obliged profile. Without tracks, only the environment's own flag counts.
      const isMandatory =
        environment.record.is_mandatory === true ||
        chosen.some(({ game_profile_id }) => game_profile_id === OBLIGED);
      // Only the profile "jogador" is replaced; people with another profile keep it even in a
      // mandatory environment.
      const isObliged = isMandatory && profile === 'jogador';
      // The profile must follow the spread, or the original value would overwrite it.
      return { ...standing, competition_profile: isObliged ? 'obrigatório' : profile };
    });
