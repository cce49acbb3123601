import { useParams } from 'react-router';
import { selectUserCompetitions } from '~/core/environment/userCompetitions';
import { sameId } from '~/core/legacy';
import { useAppSelector } from '~/core/store/store';
import { PageSpinner } from '../ui/display/PageSpinner';

/** Shown while an environment loads, with its name if that is known. */
export function EnvironmentComing() {
  const { competitionId } = useParams();
  const environments = useAppSelector((state) => selectUserCompetitions(state));
  return <PageSpinner title={environments.find((one) => sameId(one.competitionId, competitionId))?.name} />;
}
