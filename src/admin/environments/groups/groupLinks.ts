import { pick } from 'es-toolkit';
import { sameId } from '~/core/legacy';
import { serviceDateTime } from '~/core/time/dates';
import type { LinkedGroup } from '../environments';

type Id = string | number;

/** The group's link to this environment. The group's record also contains its links to other environments. */
export const linkTo = ({ competition_groups }: LinkedGroup, competitionId: Id) =>
  competition_groups?.find((link) => sameId(link.competition_id, competitionId));

const GROUP_FIELDS = [
  'group_id',
  'parent_group_id',
  'name',
  'description',
  'status',
  'external_code',
  'color',
  'color2',
  'allow_access_only_for_managers',
  'is_default',
] as const;

/** The record that links a group to an environment. An existing link keeps its author and date. */
export function linkRecord(group: LinkedGroup, competitionId: Id, userId: Id) {
  const link = linkTo(group, competitionId);
  return {
    ...pick(group, GROUP_FIELDS),
    linked_by: link?.linked_by ?? userId,
    registration_date: link?.registration_date ?? serviceDateTime(Date.now()),
  };
}
