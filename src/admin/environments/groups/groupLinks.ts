import { serviceDateTime } from '~/core/dates';
import { sameId } from '~/core/legacy';
import type { LinkedGroup } from '../environments';

type Id = string | number;

/** What is known of a group's link to an environment; it may be linked to others, too. */
export const linkTo = ({ competition_groups }: LinkedGroup, competitionId: Id) =>
  competition_groups?.find((link) => sameId(link.competition_id, competitionId));

/** A group as it is linked: by whom and since when, which a link that exists already keeps. */
export function linkRecord(group: LinkedGroup, competitionId: Id, userId: Id) {
  const { competition_groups: _, ...record } = group;
  const link = linkTo(group, competitionId);
  return {
    ...record,
    linked_by: link?.linked_by ?? userId,
    registration_date: link?.registration_date ?? serviceDateTime(Date.now()),
  };
}
