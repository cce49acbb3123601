import { type Environment, type Member, memberOf } from './environments';
import { isInGroups } from './groups';
import type { Instance } from './instance';
import { type Person, presentPeople } from './people';
import { tracksOf } from './tracks';

export const newMember = ({ user_id }: Person): Member => ({
  user_id,
  competition_profile: 'jogador',
  is_initial: false,
  is_first_access: true,
  notifications_seen_at: null,
});

/** Groups whose people take part in an environment, each with the person who added it and the date. */
export const linkedGroups = ({ groups }: Instance, { record, group_ids, group_links }: Environment) =>
  groups
    .filter(({ group_id }) => group_ids.includes(group_id))
    .map((group) => ({
      ...group,
      competition_groups: [{ competition_id: record.competition_id, ...group_links[group.group_id] }],
    }));

/** Tracks of the environments that are open to one of these groups. */
export const tracksOfGroups = ({ environments }: Instance, ids: number[]) =>
  tracksOf(environments.filter(({ group_ids }) => group_ids.some((id) => ids.includes(id))));

/**
 * Sets the groups whose people take part. Learners who are only in removed groups leave, but their results
 * are kept.
 */
export function linkGroups(
  instance: Instance,
  environment: Environment,
  ids: number[],
  by: { person: Person; now: Date },
) {
  const before = environment.group_ids;
  const added = ids.filter((id) => !before.includes(id));
  environment.group_ids = ids;
  for (const id of added) {
    environment.group_links[id] = {
      linked_by: by.person.user_id,
      registration_date: by.now.toISOString(),
    };
  }
  const people = presentPeople(instance);
  const leaving = people.filter((person) => isInGroups(person, before) && !isInGroups(person, ids));
  environment.members = environment.members.filter(
    ({ user_id, competition_profile }) =>
      competition_profile !== 'jogador' || !leaving.some((person) => person.user_id === user_id),
  );
  const coming = people.filter((person) => isInGroups(person, added) && !memberOf(environment, person));
  environment.members.push(...coming.map(newMember));
}

/** Adds a person to the environments of these groups. An environment's present members stay as they are. */
export function joinEnvironments({ environments }: Instance, person: Person, groupIds: number[]) {
  for (const environment of environments) {
    const isLinked = environment.group_ids.some((id) => groupIds.includes(id));
    if (isLinked && !memberOf(environment, person)) environment.members.push(newMember(person));
  }
}
