import { childrenBy, getGroupDescendants } from '~/shell/ui/tree/groupTree';
import type { GroupRecord } from '../../people/groups';

type Group = Pick<GroupRecord, 'group_id' | 'parent_group_id'>;

/** The company itself, of which all groups are part. */
const COMPANY_ID = 1;

/** The groups above one, nearest first. */
export function getGroupAncestors(groups: Group[], groupId: number): number[] {
  const parents = new Map(groups.map(({ group_id, parent_group_id }) => [group_id, parent_group_id]));
  const found: number[] = [];
  let above = parents.get(groupId);
  while (above != null && parents.has(above) && !found.includes(above)) {
    found.push(above);
    above = parents.get(above);
  }
  return found;
}

/** A group comes with all that it belongs to and all that belongs to it. */
export const withGroup = (groups: Group[], chosen: number[], groupId: number): number[] => [
  ...new Set([
    ...chosen,
    ...getGroupAncestors(groups, groupId),
    ...(getGroupDescendants(groups, groupId) as number[]),
    groupId,
  ]),
];

/** It leaves with all that belongs to it. */
export function withoutGroup(groups: Group[], chosen: number[], groupId: number): number[] {
  const leaving = new Set<unknown>([groupId, ...getGroupDescendants(groups, groupId)]);
  return chosen.filter((id) => !leaving.has(id));
}

/** All groups; the company itself only where there are groups in it. */
export function allGroups(groups: Group[]): number[] {
  const hasGroups = childrenBy(groups, 'parent_group_id').has(COMPANY_ID);
  return groups.map(({ group_id }) => group_id).filter((id) => id !== COMPANY_ID || hasGroups);
}
