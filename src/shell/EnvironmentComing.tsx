import { useParams } from 'react-router';
import { selectUserCompetitions } from '~/core/environment/userCompetitions';
import { sameId } from '~/core/legacy';
import { useAppSelector } from '~/core/store/store';
import { PageSpinner } from './ui/display/PageSpinner';

/** Stands in the place of an environment that is on its way, under its name where people have chosen it by that. */
export function EnvironmentComing() {
  const { competitionId } = useParams();
  const environments = useAppSelector((state) => selectUserCompetitions(state));
  return <PageSpinner title={environments.find((one) => sameId(one.competitionId, competitionId))?.name} />;
}
