import type { GroupRecord } from '../../src/admin/people/groups';
import type { Instance } from './instance';
import type { Person } from './people';

export type Group = GroupRecord;

/** Groups below a group, on all levels. */
const groupsBelow = (groups: Group[], id: number): Group[] =>
  groups
    .filter(({ parent_group_id }) => parent_group_id === id)
    .flatMap((group) => [group, ...groupsBelow(groups, group.group_id)]);

/** Ids of a group and of all groups below it. */
export const branchOf = (groups: Group[], id: number): number[] => [
  id,
  ...groupsBelow(groups, id).map(({ group_id }) => group_id),
];

/** Whether a person belongs directly to one of these groups. */
export const isInGroups = ({ groups }: Pick<Person, 'groups'>, ids: number[]) =>
  groups.some(({ group_id }) => ids.includes(group_id));

export const shareGroup = (one: Person, other: Person) =>
  isInGroups(
    one,
    other.groups.map(({ group_id }) => group_id),
  );

/** The groups with these ids, in the format in which the service sends a person's groups. */
export const groupsOfPerson = ({ groups }: Instance, ids: (number | string)[]) =>
  groups
    .filter(({ group_id }) => ids.some((id) => String(id) === String(group_id)))
    .map(({ group_id, name }) => ({ group_id, description: name }));
