import type { Call } from '../kit/family';
import { refuse } from '../kit/refusal';
import { branchOf, groupsOfPerson } from './groups';
import type { Instance } from './instance';
import { findPerson, type Person } from './people';
import type { Right } from './permissions';
import { type AdminProfile, profilesOf, profilesWith } from './rights';

type Grouped = { group_id: number }[];

/** Groups in which a person may use the permissions of an administrator profile. */
function groupIdsOf({ groups }: Instance, holder: Person, profile: AdminProfile): number[] {
  if (profile.profile_group_access_type_id === 'specific_groups')
    return profile.groups.map(({ group_id }) => group_id);
  return holder.groups.flatMap(({ group_id }) => branchOf(groups, group_id));
}

/**
 * Returns a function that tells whether an administrator may manage people or content of the given groups.
 * Only permissions that give one of `rights` count; without `rights`, all do.
 */
export function reachOf(
  instance: Instance,
  person: Person,
  ...rights: Right[]
): (groups: Grouped) => boolean {
  const profiles = rights.length ? profilesWith(instance, person, rights) : profilesOf(instance, person);
  if (profiles.some((one) => one.profile_group_access_type_id === 'any_group')) return () => true;
  const ids = new Set(profiles.flatMap((profile) => groupIdsOf(instance, person, profile)));
  const reachesOthers = profiles.some((one) => one.allow_viewing_entities_without_group);
  return (groups) => (groups.length ? groups.some(({ group_id }) => ids.has(group_id)) : reachesOthers);
}

/** Filters the people whom an administrator may manage. The administrator's own account always stays in. */
export function inReach<Found extends Person>(
  instance: Instance,
  asking: Person,
  people: Found[],
  ...rights: Right[]
): Found[] {
  const reaches = reachOf(instance, asking, ...rights);
  return people.filter((person) => person === asking || reaches(person.groups));
}

/** Finds a person whom the administrator may manage, or refuses the request. */
export function personInReach(
  { instance, person }: Pick<Call, 'instance' | 'person'>,
  userId: string | number,
  ...rights: Right[]
): Person {
  const [found] = inReach(instance, person, [findPerson(instance, userId)], ...rights);
  if (!found) throw refuse(403, 'Você não tem permissão para ver este usuário.');
  return found;
}

/**
 * A person's groups after a change by an administrator. Groups that the administrator doesn't manage stay
 * unchanged, because the person's form doesn't show them.
 */
export function chosenGroups(
  instance: Instance,
  asking: Person,
  before: Person['groups'] | undefined,
  ids: (number | string)[],
): Person['groups'] {
  const reaches = reachOf(instance, asking, 'user/edit');
  const kept = (before ?? []).filter((group) => !reaches([group]));
  const added = groupsOfPerson(instance, ids).filter(
    ({ group_id }) => !kept.some((group) => group.group_id === group_id),
  );
  if (added.some((group) => !reaches([group]))) throw refuse(403, 'Você não administra este grupo.');
  const after = [...kept, ...added];
  if ((!before || reaches(before)) && !reaches(after)) {
    throw refuse(400, 'Escolha ao menos um dos grupos que você administra.');
  }
  return after;
}
