import { childrenBy, getGroupDescendants } from '~/shell/ui/tree/groupTree';
import type { GroupRecord } from '../../people/groups';

type Group = Pick<GroupRecord, 'group_id' | 'parent_group_id'>;

/** Id of the topmost group, the company itself. */
const COMPANY_ID = 1;

/** Ids of the groups above a group, nearest first. */
function getGroupAncestors(groups: Group[], groupId: number): number[] {
  const parents = new Map(groups.map(({ group_id, parent_group_id }) => [group_id, parent_group_id]));
  const found: number[] = [];
  let above = parents.get(groupId);
  while (above != null && parents.has(above) && !found.includes(above)) {
    found.push(above);
    above = parents.get(above);
  }
  return found;
}

/** Adds a group together with all groups above and below it. */
export const withGroup = (groups: Group[], chosen: number[], groupId: number): number[] => [
  ...new Set([
    ...chosen,
    ...getGroupAncestors(groups, groupId),
    ...(getGroupDescendants(groups, groupId) as number[]),
    groupId,
  ]),
];

/** Removes a group together with all groups below it. */
export function withoutGroup(groups: Group[], chosen: number[], groupId: number): number[] {
  const leaving = new Set<unknown>([groupId, ...getGroupDescendants(groups, groupId)]);
  return chosen.filter((id) => !leaving.has(id));
}

/** Adds all groups. The topmost one, the company itself, is left out if it is the only one. */
export function withAllGroups(groups: Group[], chosen: number[]): number[] {
  const hasGroups = childrenBy(groups, 'parent_group_id').has(COMPANY_ID);
  const offered = groups.map(({ group_id }) => group_id).filter((id) => id !== COMPANY_ID || hasGroups);
  return [...new Set([...chosen, ...offered])];
}
