import type { GroupRecord } from '../../src/admin/people/groups';
import type { Instance } from './instance';

export type Group = GroupRecord;

/** Groups below a group, on all levels. */
export const groupsBelow = (groups: Group[], id: number): Group[] =>
  groups
    .filter(({ parent_group_id }) => parent_group_id === id)
    .flatMap((group) => [group, ...groupsBelow(groups, group.group_id)]);

/** The groups with these ids, in the format in which the service sends a person's groups. */
export const groupsOfPerson = ({ groups }: Instance, ids: (number | string)[]) =>
  groups
    .filter(({ group_id }) => ids.some((id) => String(id) === String(group_id)))
    .map(({ group_id, name }) => ({ group_id, description: name }));
