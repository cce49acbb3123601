import type { Group } from '../world/groups';

export const demoGroup = (
  group_id: number,
  name: string,
  parent_group_id: number | null = null,
  own: Partial<Group> = {},
): Group => ({
  group_id,
  parent_group_id,
  name,
  description: name,
  external_code: `group_${group_id}`,
  status: true,
  color: '000000',
  color2: 'FFFFFF',
  allow_access_only_for_managers: false,
  is_default: false,
  created_by: null,
  updated_by: null,
  registration_date: '2023-08-21T12:00:00.000Z',
  last_update: '2023-08-21T12:00:00.000Z',
  ...own,
});

/** The list of groups of a person who belongs to this group only. */
export const inGroup = ({ group_id, name }: Group) => [{ group_id, description: name }];
