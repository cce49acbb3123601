import type { Group } from '../world/groups';

export const demoGroup = (group_id: number, name: string, parent_group_id: number | null = null): Group => ({
  group_id,
  parent_group_id,
  name,
  description: name,
  external_code: null,
  status: true,
  color: '',
  color2: '',
  allow_access_only_for_managers: false,
  is_default: false,
});

/** How a person's record names a group. */
export const inGroup = ({ group_id, name }: Group) => [{ group_id, description: name }];
