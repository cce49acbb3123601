import type { Instance } from './instance';

/** A branch of the company: an area, a shop, a team. */
export interface Group {
  group_id: number;
  parent_group_id: number | null;
  name: string;
  description: string;
  external_code: string | null;
  status: boolean;
  color: string;
  color2: string;
  allow_access_only_for_managers: boolean;
  is_default: boolean;
}

/** How a person's record tells of the groups with these ids. */
export const groupsOfPerson = ({ groups }: Instance, ids: (number | string)[]) =>
  groups
    .filter(({ group_id }) => ids.some((id) => String(id) === String(group_id)))
    .map(({ group_id, name }) => ({ group_id, description: name }));
