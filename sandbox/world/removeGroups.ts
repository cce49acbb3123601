/*
 * Takes groups out of everything that refers to them: environments, parent links, people and
 * administrator profiles. Environments come first, so that `linkGroups` runs while the groups and
 * their holders are still in place.
 */
import { linkGroups } from './environmentGroups';
import type { Instance } from './instance';
import type { Person } from './people';

/**
 * Deletes groups. Their subgroups move up a level. People leave the environments that they could enter only
 * through a deleted group.
 */
export function removeGroups(instance: Instance, ids: number[], by: { person: Person; now: Date }) {
  for (const environment of instance.environments) {
    const left = environment.group_ids.filter((id) => !ids.includes(id));
    if (left.length < environment.group_ids.length) linkGroups(instance, environment, left, by);
  }
  const parents = new Map(
    instance.groups.map(({ group_id, parent_group_id }) => [group_id, parent_group_id]),
  );
  // Climbs past several deleted levels: with 5 under 4 under 3, deleting 4 puts 5 under 3, and
  // deleting 3 too puts it under 3's former parent, or at the top if that is null.
  const placeFor = (parent: number | null): number | null =>
    parent !== null && ids.includes(parent) ? placeFor(parents.get(parent) ?? null) : parent;
  instance.groups = instance.groups
    .filter(({ group_id }) => !ids.includes(group_id))
    .map((group) => ({ ...group, parent_group_id: placeFor(group.parent_group_id) }));
  for (const holder of [...instance.people, ...instance.admin_profiles]) {
    holder.groups = holder.groups.filter(({ group_id }) => !ids.includes(group_id)) as typeof holder.groups;
  }
}
