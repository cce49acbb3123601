import type { GroupRecord } from '../../src/admin/people/groups';
import type { Instance } from './instance';

export type Group = GroupRecord;

/** How a person's record tells of the groups with these ids. */
export const groupsOfPerson = ({ groups }: Instance, ids: (number | string)[]) =>
  groups
    .filter(({ group_id }) => ids.some((id) => String(id) === String(group_id)))
    .map(({ group_id, name }) => ({ group_id, description: name }));
