/** Groups `items` by the value of `parentField`, which is null for roots. */
export function childrenBy<Item extends object>(items: Item[], parentField: string): Map<unknown, Item[]> {
  const children = new Map<unknown, Item[]>();
  for (const item of items) {
    const parent = (item as Record<string, unknown>)[parentField];
    const siblings = children.get(parent);
    if (siblings) siblings.push(item);
    else children.set(parent, [item]);
  }
  return children;
}

interface Group {
  group_id?: unknown;
  parent_group_id?: unknown;
}

/** Ids of all groups below a group: each child, followed by its own descendants. */
export function getGroupDescendants(groups: Group[], groupId: unknown): unknown[] {
  const children = childrenBy(groups, 'parent_group_id');
  const found = new Set<unknown>();
  const collect = (id: unknown) => {
    for (const { group_id: child } of children.get(id) ?? []) {
      if (found.has(child)) continue;
      found.add(child);
      collect(child);
    }
  };
  collect(groupId);
  return [...found];
}

/** Ids of the groups with at least one unticked group below them. */
export function groupsWithUnticked(groups: Group[], isTicked: (id: unknown) => boolean): Set<unknown> {
  const parents = new Map(groups.map((group) => [group.group_id, group.parent_group_id]));
  const found = new Set<unknown>();
  for (const { group_id: id, parent_group_id: parent } of groups) {
    if (isTicked(id)) continue;
    for (let above = parent; parents.has(above) && !found.has(above); above = parents.get(above))
      found.add(above);
  }
  return found;
}
