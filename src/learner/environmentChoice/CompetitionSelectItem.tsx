/*
 * Draws an environment as a link to its modules, for lists that show no progress. The description
 * is part of the link whenever it isn't empty, and its appearance on hover or focus is left to the
 * style sheets.
 */
import { Link } from 'react-router';
import type { UserCompetition } from '~/core/environment/userCompetitions';
import { Icon } from '~/shell/ui/display/Icon';
import { addressOf } from '../places';

type NamedEnvironment = Pick<UserCompetition, 'competitionId' | 'name' | 'description'>;

/** An environment's name. Its description shows on hover or focus. */
export function CompetitionSelectItem({ competition }: { competition: NamedEnvironment }) {
  const { competitionId, name, description } = competition;
  return (
    <Link
      className="CompetitionSelectItem text-semibold pointer text-noselect"
      to={addressOf('modules', { competitionId })}
    >
      {name}
      {description && <span className="CompetitionSelectItem__MouseOver">{description}</span>}
      <Icon name="chevron-right" size="sm" />
    </Link>
  );
}
